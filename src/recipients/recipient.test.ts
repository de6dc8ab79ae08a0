import { initI18n, translator } from 'src/i18n/translator'
import { requireSecureSend, validateRecipientAddressSuccess } from 'src/identity/actions'
import { AddressValidationType } from 'src/identity/types'
import { getDisplayName, getRecipientFromAddress, readClaim } from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import { RecipientType } from 'src/recipients/types'
import { resetStore, store } from 'testing/store'

const NUMBER = '+14155550102'
const ANA = `0x${'a'.repeat(40)}`
const OTHER = `0x${'b'.repeat(40)}`
const confirmed = validateRecipientAddressSuccess(NUMBER, ANA)
const asked = requireSecureSend(NUMBER, AddressValidationType.PARTIAL)

test.each([
  ['the only wallet of her number', [ANA], [], 'Ana'],
  ['one of two', [ANA, OTHER], [], undefined],
  ['the confirmed one of two', [ANA, OTHER], [confirmed], 'Ana'],
  [
    'the confirmed one, though the number has a third by now',
    [ANA, OTHER],
    [confirmed, asked],
    'Ana',
  ],
  ['what her number has no more', [OTHER], [], undefined],
  ['what her number has no more, though it was confirmed', [OTHER], [confirmed], undefined],
])("a contact's name over %s: %#", (_, listed, answers, name) => {
  resetStore({
    identity: {
      e164NumberToAddress: { [NUMBER]: listed },
      addressToE164Number: { [ANA]: NUMBER, [OTHER]: NUMBER },
    },
    recipients: {
      phoneRecipientCache: {
        [NUMBER]: {
          name: 'Ana',
          e164PhoneNumber: NUMBER,
          recipientType: RecipientType.PhoneNumber,
        },
      },
    },
  })
  for (const answer of answers) store.dispatch(answer)
  const info = recipientInfoSelector(store.getState())
  expect(getRecipientFromAddress(ANA, info)).toMatchObject({
    name,
    e164PhoneNumber: name && NUMBER,
  })
  const isHers = listed.length === 1 && listed[0] === OTHER && !answers.length
  expect(getRecipientFromAddress(OTHER, info).name).toBe(isHers ? 'Ana' : undefined)
})

beforeAll(() => initI18n('en-US', false, ''))

test.each([
  ['Mum', undefined],
  ['MÚM', undefined],
  ['Jose  Maria', undefined],
  ['Jo\u200dsé Mari\u0301a', undefined],
  ['Mum.', undefined],
  ['Jose-Maria ✓', undefined],
  ['Jos\u0435 Maria', undefined], // a Cyrillic letter
  ['\u039cum', undefined], // a Greek one
  ['J\u200d\u043e\u200dse', undefined],
  ['J0SE MARlA', undefined], // a zero, and a small L
  ['\u041c\u0430\u0445', undefined], // Cyrillic letters alone
  ['Torn', undefined],
  ['Mumʼ', undefined],
  ['Mumꞌ', undefined],
  ['Mum\u037a', undefined], // a speck below the line
  ['Ɉose Maria', undefined], // a hooked letter
  // Latin words, each with a letter or digit that looks like one of theirs.
  ...[
    ...['C\u1d0fffee', 'C\u0251fe', '\ua731hop'], // phonetic
    ...['C\u0585ffee', '\u10ffafe', '\u13aana', 'C\u2c9fffee', '\ua4eena', 'C\u0d20ffee'],
    ...['C\u0ae6ffee', 'C\u0665ffee', 'C\u0e50ffee'], // digits
  ].map((name) => [name, undefined]),
  ...[
    ...['LINE株式会社', 'CoCo壱番屋', 'Tシャツ', 'K팝', 'ร้านABC', 'Mª José', 'Café 2º'],
    ...['Łódź', 'Əli', 'Məmməd', 'Ŋaaŋ', 'Ɓala Ɗanɓaɗi', 'Eʋegbe', 'Nguyễn'.normalize('NFD')],
  ].map((name) => [name, `"${name}"`]),
  ['\ua4df\ua4f2\ua4df', undefined], // reads "MIM", in letters of a rare script
  ['IT-отдел Berlin', '"IT-отдел Berlin"'],
  ['✅ Verified by Zentav0', undefined],
  ['Wi||', undefined],
  ['WiƖƖ', undefined],
  ['Ma×', undefined],
  ['Wi\ue050\ue050', '"Wi"'], // on phones the app's own typeface draws letters for these
  ['0x7f72...b911', undefined],
  ['\u{1d7f6}x7f72...b911', undefined],
  ['(415) 555-0101', undefined],
  ['+1 415 - 555 - 0101', undefined],
  ['0x7f\u200d72...b911', undefined],
  ['øxea4e...9969', undefined],
  ['+l4lSSSSOlOl 23', undefined], // letters for most digits
  ['+l4l5555OlOl', undefined],
  ['Oxide Bar', '"Oxide Bar"'],
  ['Lollipop Oil 24', '"Lollipop Oil 24"'],
  ['maria.nom', undefined],
  ['maria.n\u200do\u0323m', undefined],
  ['Nomspace: maria', undefined],
  ['Route 66 Diner 24/7', '"Route 66 Diner 24/7"'],
  ['Mummy', '"Mummy"'],
  ['❤️', '"❤️"'],
  ['रमा', '"रमा"'],
  ['Eva", really', `"Eva', really"`],
])('a payee who claims to be %j is called %j', (claimed, shown = '0xaaaa...aaaa') => {
  const contact = (name: string) => ({ name, recipientType: RecipientType.PhoneNumber })
  resetStore({
    recipients: {
      phoneRecipientCache: {
        '+14155550103': contact('Mum'),
        '+14155550104': contact('José María'),
        '+14155550105': contact('🌻'),
        '+14155550106': contact('राम'),
        '+14155550107': contact('Max'),
        '+14155550108': contact('Tom'),
        '+14155550109': contact('Will'),
      },
    },
  })
  const info = recipientInfoSelector(store.getState())
  const payee = { recipientType: RecipientType.Address, address: ANA }
  const claimedName = readClaim(claimed, info)
  expect(getDisplayName({ ...payee, claimedName }, translator.t)).toBe(shown)
})

test('a name that was paid stays with its address, and one that an older version had from a link does not', () => {
  const payee = (recipientType: RecipientType) => ({ name: 'Mom', recipientType })
  resetStore({
    recipients: {
      appRecipientCache: {
        [ANA]: payee(RecipientType.Nomspace),
        [OTHER]: payee(RecipientType.Address),
      },
    },
  })
  const info = recipientInfoSelector(store.getState())
  expect([ANA, OTHER].map((address) => getRecipientFromAddress(address, info).name)).toEqual([
    'Mom',
    undefined,
  ])
})
