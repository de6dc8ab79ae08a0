import { discoverSections } from 'src/dapps/sections'
import type { Dapp } from 'src/dapps/types'

const dapps = (ids: string) => [...ids].map((id) => ({ id }) as Dapp)

test.each([
  ['', 'abcdefg', { mostPopular: 'abcde' }],
  ['bz', 'abcdefg', { 'favorites dapp screen': 'bz', mostPopular: 'acd' }],
  ['xyz', 'abcdefg', { 'favorites dapp screen': 'xyz' }],
  ['stuvwxyz', 'abc', { 'favorites dapp screen': 'stuvw' }],
  ['', '', { mostPopular: '' }],
])('the card of favourites "%s" and popular dapps "%s"', (favorites, popular, expected) => {
  const shown = discoverSections(dapps(favorites), dapps(popular)).map(({ dappSection, data }) => [
    dappSection,
    data.map(({ id }) => id).join(''),
  ])
  expect(shown).toEqual(Object.entries(expected))
})
