import { phoneNumberVerificationCompleted } from 'src/app/actions'
import { selectPreferredCurrency } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { rootReducer } from 'src/root/rootReducer'

const start = () => rootReducer(undefined, { type: 'start' })

test.each([
  ['+254712345678', 'KES'],
  ['+493012345678', 'EUR'],
  ['+50760012345', 'PAB'],
  ['+50370123456', 'USD'], // El Salvador's own currency isn't offered, its other one is
  ['+5353123456', 'USD'], // nothing that Cuba uses is offered
])('the phone number %s brings %s, whatever the device says', (phoneNumber, currency) => {
  jest.spyOn(navigator, 'languages', 'get').mockReturnValue(['pt-BR'])
  const state = rootReducer(start(), phoneNumberVerificationCompleted(phoneNumber, null))
  expect(getLocalCurrencyCode(state)).toBe(currency)
})

test('without a phone number the device decides, and what the user chooses goes before all', () => {
  jest.spyOn(navigator, 'languages', 'get').mockReturnValue(['fa-IR', 'pt-BR', 'en-GB'])
  expect(getLocalCurrencyCode(start())).toBe('BRL')
  const chosen = rootReducer(start(), selectPreferredCurrency(LocalCurrencyCode.THB))
  expect(getLocalCurrencyCode(chosen)).toBe('THB')
})
