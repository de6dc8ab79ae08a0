import { validateRecipientAddressSuccess } from 'src/identity/actions'
import { getRecipientFromAddress } from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import { RecipientType } from 'src/recipients/types'
import { resetStore, store } from 'testing/store'

const NUMBER = '+14155550102'
const ANA = `0x${'a'.repeat(40)}`
const OTHER = `0x${'b'.repeat(40)}`
const confirmed = validateRecipientAddressSuccess(NUMBER, ANA)

test.each([
  ['the only wallet of her number', [ANA], [], 'Ana'],
  ['one of two', [ANA, OTHER], [], undefined],
  ['the confirmed one of two', [ANA, OTHER], [confirmed], 'Ana'],
  ['what her number has no more', [OTHER], [], undefined],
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
  const isHers = listed.length === 1 && listed[0] === OTHER
  expect(getRecipientFromAddress(OTHER, info).name).toBe(isHers ? 'Ana' : undefined)
})
