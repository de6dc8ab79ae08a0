import { runInNewContext } from 'node:vm'
import { balancesScript, balancesText, readMessage, startScript } from 'src/dapps/giftCards/bridge'
import { Currency } from 'src/web3/currencies'
import { asTokenInfo, localToken } from 'testing/tokens'

const MERCHANT = 'https://cards.example'
const PAYEE = `0x${'ab'.repeat(20)}`
const charge = { amount: 1e-7, address: PAYEE, currency: 'CUSD', description: 'Tea', chargeId: 'c' }
const dollars = (balance: string) =>
  balancesText({ [Currency.Dollar]: asTokenInfo(localToken('cUSD', { balance })) })

/** A page at this origin, after the app's scripts have run in it. */
function pageAt(origin: string) {
  const posted: string[] = []
  // biome-ignore lint/suspicious/noExplicitAny: the scripts make of it what they like
  const window: any = {
    location: { origin },
    ReactNativeWebView: { postMessage: (text: string) => posted.push(text) },
  }
  const start = { paymentCurrency: Currency.Euro, phoneNumber: '+1"2', balances: dollars('1') }
  for (const script of [startScript(MERCHANT, start), balancesScript(MERCHANT, dollars('2.5'))]) {
    expect(runInNewContext(script, { window })).toBe(true)
  }
  return { walletApp: window.walletApp, posted }
}

test("the merchant's page knows the wallet, and what it asks for arrives", () => {
  const { walletApp, posted } = pageAt(MERCHANT)
  expect(JSON.parse(JSON.stringify(walletApp))).toEqual({
    paymentCurrency: 'CEUR',
    phoneNumber: '+1"2',
    balances: { CUSD: '2.5' },
  })
  walletApp.onPaymentRequest(charge)
  walletApp.openUrl('https://a.example')
  expect(posted.map((data) => readMessage(MERCHANT, { url: `${MERCHANT}/pay`, data }))).toEqual([
    { method: 'onPaymentRequest', data: { ...charge, amount: '0.0000001' } },
    { method: 'openUrl', data: { url: 'https://a.example' } },
  ])
})

test('any other page learns nothing', () => {
  expect(pageAt(`${MERCHANT}.evil.example`).walletApp).toBeUndefined()
})

const payment = (data: object) => JSON.stringify({ method: 'onPaymentRequest', data })

test.each([
  ['another site', `${MERCHANT}.evil.example/`, payment(charge)],
  ['a page without an address', 'about:blank', payment(charge)],
  ['no JSON', MERCHANT, 'pay'],
  ['an unknown method', MERCHANT, '{"method":"sign","data":{}}'],
  ['no address', MERCHANT, payment({ ...charge, address: 'me' })],
  ['a negative amount', MERCHANT, payment({ ...charge, amount: '-1' })],
])('a message is ignored: %s', (_, url, data) => {
  expect(readMessage(MERCHANT, { url, data })).toBeUndefined()
})
