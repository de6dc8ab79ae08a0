// What the app and the gift-card page tell each other. A link may lead the web view to any other site,
// which must learn nothing of the user, and can't ask for money in the merchant's name.

import { address, amount, longText, shortText, textUpTo } from 'src/api/schemas'
import type { TokenInfo } from 'src/tokens/types'
import { parseUrl } from 'src/utils/webAddress'
import { Currency } from 'src/web3/currencies'
import * as v from 'valibot'

export const BIDALI_CURRENCIES = [Currency.Dollar, Currency.Euro]

/** The balances as JSON: two texts are equal when the balances are. */
export function balancesText(tokens: Partial<Record<Currency, Pick<TokenInfo, 'balance'>>>) {
  const balances = BIDALI_CURRENCIES.map((currency) => [
    currency.toUpperCase(),
    tokens[currency]?.balance.toFixed(),
  ])
  return JSON.stringify(Object.fromEntries(balances))
}

// A phone's web view wants a script to end in a plain value.
const onlyAt = (origin: string, script: string) =>
  `if (window.location.origin === ${JSON.stringify(origin)}) { ${script} }; true;`

interface Start {
  paymentCurrency: Currency
  phoneNumber: string | null
  balances: string
}

export const startScript = (origin: string, { paymentCurrency, phoneNumber, balances }: Start) =>
  onlyAt(
    origin,
    `const post = (method, data) => window.ReactNativeWebView.postMessage(JSON.stringify({ method, data }));
    window.walletApp = {
      paymentCurrency: ${JSON.stringify(paymentCurrency.toUpperCase())},
      phoneNumber: ${JSON.stringify(phoneNumber)},
      balances: ${balances},
      onPaymentRequest: (request) => post('onPaymentRequest', request),
      openUrl: (url) => post('openUrl', { url }),
    };`
  )

export const balancesScript = (origin: string, balances: string) =>
  onlyAt(origin, `if (window.walletApp) window.walletApp.balances = ${balances};`)

export const outcomeScript = (origin: string, outcome: 'paymentSent' | 'paymentCancelled') =>
  onlyAt(origin, `window.walletApp.${outcome}();`)

const message = v.variant('method', [
  v.object({
    method: v.literal('onPaymentRequest'),
    data: v.object({
      address,
      amount,
      currency: shortText,
      // Only for the log.
      description: v.fallback(longText, ''),
      chargeId: v.fallback(shortText, ''),
    }),
  }),
  v.object({ method: v.literal('openUrl'), data: v.object({ url: textUpTo(8192) }) }),
])

export type BidaliBridgeMessage = v.InferOutput<typeof message>

/** What the gift-card page says. Nothing when another site speaks, or when it makes no sense. */
export function readMessage(
  origin: string,
  { url, data }: { url: string; data: string }
): BidaliBridgeMessage | undefined {
  if (parseUrl(url)?.origin !== origin) return undefined
  try {
    return v.parse(message, JSON.parse(data))
  } catch {
    return undefined
  }
}
