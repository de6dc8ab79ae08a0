import { fittingTexts, withTexts } from 'src/i18n/otaTranslations'

const table = {
  ok: 'Gut',
  pin: { title: 'PIN', hint: 'Geheim' },
  guide: [{ title: 'A' }, 'B'],
  fee: '<0>{{amount, currency}}</0> $t(ok)',
}
const english = { ...table, claim: 'Claim', fees: { title: 'Fees' } }

test.each<[string, unknown, object]>([
  ['a text among others', { pin: { title: 'Code' } }, { pin: { title: 'Code', hint: 'Geheim' } }],
  ['an item of a list', { guide: [{ title: 'Z' }, '', 'C'] }, { guide: [{ title: 'Z' }, 'B'] }],
  ['a text that the table lacks', { claim: 'Holen' }, { claim: 'Holen' }],
  ['nothing of empty texts', { ok: '', pin: { title: ' \n' } }, {}],
  ['nothing that is no text', { ok: null, pin: { title: 5, hint: true }, other: null }, {}],
  ['no record for a text', { ok: { a: 'b' }, claim: { a: 'b' } }, {}],
  ['no text for a record or a list', { pin: 'PIN', guide: 'A', fees: 'Gebühren' }, {}],
  ['no list for a record, or back', { pin: ['PIN'], guide: { 1: 'C' } }, {}],
  ['nothing of a file that is no table', 'Not found', {}],
  [
    'a text that asks for the same',
    { fee: '$t(ok): <0>{{amount,currency}}!</0>' },
    { fee: '$t(ok): <0>{{amount,currency}}!</0>' },
  ],
  ['no text that leads to itself or another', { ok: '$t(ok)', pin: { title: '$t(fee)' } }, {}],
  ['a text that leaves something out', { fee: '<0>Frei</0>' }, { fee: '<0>Frei</0>' }],
  ['no value in another form', { fee: '<0>{{amount, datetime}}</0> $t(ok)' }, {}],
  ['no broken tag', { fee: '<0>{{amount, currency}} $t(ok)' }, {}],
  ['no text that would fill the screen', { ok: 'Gut '.repeat(100) }, {}],
  ['no key that the app lacks', { 'pin.title': 'Code', ok_one: 'Eins', more: { a: 'b' } }, {}],
  [
    'no key that every object has',
    JSON.parse('{"__proto__": {"x": "y"}, "pin": {"constructor": {"prototype": {"x": "y"}}}}'),
    {},
  ],
])('a table takes %s', (_, corrections, changes) => {
  const before = JSON.stringify(table)
  const result: typeof table & { x?: unknown } = withTexts(
    table,
    fittingTexts(corrections, table, english)
  )
  expect(result).toStrictEqual({ ...table, ...changes })
  expect(result.x).toBeUndefined()
  expect(JSON.stringify(table)).toBe(before)
})
