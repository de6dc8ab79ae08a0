import { initI18n, translator } from 'src/i18n/translator'
import { purposeOfRequest } from 'src/walletConnect/purposeOfRequest'

const rpc = { method: 'eth_sendTransaction', params: [] }
const payee = `0x${'a'.repeat(40)}` as const
const payment = { payment: { amount: '5', payee, decimals: 0, token: payee } }
const ended = { payment: { ...payment.payment, amount: '0', isAllowance: true } }

beforeAll(() => initI18n('en-US', false, ''))

test.each([
  ['three payments', Array(3).fill(payment), /^(Confirm transaction: 5.00 \S+ → \S+\n){3}shop$/],
  ['four payments', Array(4).fill(payment), /^If you allow this, .*\nSend transaction\nshop$/],
  ['rights that end', Array(4).fill(ended), /^Send transaction\nshop$/],
])('above the keys of the PIN pad no list is too long to be seen: %s', (_, listed, text) => {
  expect(purposeOfRequest(translator.t, rpc, listed, 'shop', [])).toMatch(text)
})
