/**
 * Groups one small made-up app once, then checks from that result what the start holds, what a
 * screen loads and that the large module is not copied.
 */
const { groupModules } = require('./groupModules')

type Part = { modules: string[]; users: Set<string> }

const file = (size: number, imports: string[] = [], lazyImports: string[] = []) => ({
  size,
  imports,
  lazyImports,
})
/**
 * The sizes pick the case: `row` has three users, and 100 × 2 is under 20,000, so each gets a
 * copy; `form` has five, and 9000 × 4 is over, so it is shared, but apart from `button`, which the
 * first screen `welcome` needs too.
 */
const app = {
  index: file(1, ['react'], ['welcome', 'send', 'swap', 'earn', 'points']),
  react: file(90_000),
  welcome: file(1, ['react', 'button']),
  send: file(1, ['button', 'form', 'viem'], ['swap', 'scanner']),
  swap: file(1, ['button', 'form', 'viem', 'row']),
  earn: file(1, ['button', 'form', 'swap']),
  points: file(1, ['button', 'form', 'row']),
  scanner: file(1, ['send']),
  button: file(9000),
  form: file(9000, ['button']),
  row: file(100),
  viem: file(300_000),
}
const { start, parts } = groupModules(new Map(Object.entries(app)), ['index'], ['welcome'])
const loadedFor = (target: string) =>
  (parts as Part[]).filter(({ users }) => users.has(target)).flatMap(({ modules }) => modules)

test('what screens share stays out of the start', () => {
  expect([...start.keys()]).toEqual(['index', 'react'])
})

test.each([
  ['welcome', 'button welcome'],
  ['points', 'button form points row'],
  ['earn', 'button earn form row swap viem'],
  ['scanner', 'button form scanner send viem'],
])('%s loads all that it needs, and nothing heavy besides', (target, needed) => {
  expect(loadedFor(target).sort().join(' ')).toBe(needed)
})

test('what is large stands in one file only', () => {
  expect((parts as Part[]).filter(({ modules }) => modules.includes('viem'))).toHaveLength(1)
})
