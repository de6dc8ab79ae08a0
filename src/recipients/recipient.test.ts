import { initI18n, translator } from 'src/i18n/translator'
import { requireSecureSend, validateRecipientAddressSuccess } from 'src/identity/actions'
import { AddressValidationType } from 'src/identity/types'
import { getDisplayName, getRecipientFromAddress } from 'src/recipients/recipient'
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
  ['IT-отдел Berlin', '"IT-отдел Berlin"'],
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
      },
    },
  })
  const info = recipientInfoSelector(store.getState())
  const payee = getRecipientFromAddress(ANA, info, undefined, undefined, claimed)
  expect(getDisplayName(payee, translator.t)).toBe(shown)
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
