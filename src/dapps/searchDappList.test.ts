import { getTokens, scoreDapp, searchDappList } from 'src/dapps/searchDappList'

const dapp = (name: string, description = '', ...categoryNames: string[]) => ({
  name,
  description,
  categoryNames,
})
const tideswap = dapp('tideswap', 'swap tokens', 'Exchanges')
const ravelo = dapp('Ravelo', 'Save up', 'Lending & Borrowing')

test.each([
  ['9lives, Ünï-码头 🙂 a1a', ['lives', 'ünï', '码头', 'a', 'a']],
  ['12 ?!', []],
])('the words of "%s"', (text, words) => expect(getTokens(text)).toEqual(words))

test.each([
  ['swap', tideswap, 3.75],
  ['tide swap', tideswap, 6.25],
  ['swap swap', tideswap, 7.5],
  ['swop', tideswap, 0.625],
  ['exchenges', tideswap, 0.625],
  ['', tideswap, 0],
  ['42', tideswap, 0],
  ['Ravelo', ravelo, 2.5],
  ['rav', ravelo, 0],
  ['RÁVÉLÓ', ravelo, 1.25],
  ['borrow', ravelo, 1.25],
  ['lendong', ravelo, 0],
  ['swop', dapp('', 'swap, swap and stop'), 1.875],
  ['abcdefgxyz', dapp('abcdefghij'), 1.25],
  ['abcdefwxyz', dapp('abcdefghij'), 0],
])('"%s" in %j scores %d', (text, found, score) => expect(scoreDapp(found, text)).toBe(score))

test('the best match comes first, equal ones keep their order, and the rest drop out', () => {
  const [second, third] = [dapp('Z', 'swap'), dapp('A', 'swap')]
  const list = Object.freeze([second, ravelo, third, tideswap]) as (typeof ravelo)[]
  expect(searchDappList(list, 'swap')).toEqual([tideswap, second, third])
})
