import type { TFunction } from 'i18next'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { formatShortenedAddress } from 'src/recipients/recipient'
import { inWholeTokens } from 'src/tokens/units'
import { purposeOf, sumOf } from 'src/transactions/sending/purposeOf'
import { getDisplayTextFromAction } from 'src/walletConnect/getDisplayTextFromAction'
import { isUnlimited } from 'src/walletConnect/paymentsOf'
import { kindOf } from 'src/walletConnect/requestParams'
import type { ListedPayment } from 'src/walletConnect/types'

/** Of more some would lie out of sight, and a dapp can have any number of them. */
const MOST_PURPOSES = 3

type Rpc = WalletConnectSessionRequest['params']['request']

function purposeOfOne(t: TFunction, { payment, token }: ListedPayment) {
  if (payment.comes || payment.isEarlier) return []
  if (payment.isAllowance && payment.amount === '0') return []
  const { amount, payee, isAllowance, decimals = token?.decimals } = payment
  const tokenSymbol = token?.symbol ?? formatShortenedAddress(payment.token ?? '')
  const sum =
    decimals === undefined ? tokenSymbol : sumOf(inWholeTokens(amount, decimals), tokenSymbol)
  const much = isUnlimited(payment) ? t('walletConnectRequest.unlimited', { tokenSymbol }) : sum
  const to = payee && formatShortenedAddress(payee)
  return purposeOf(much, to, isAllowance ? 'allow' : 'confirmTransaction')
}

/**
 * What the PIN confirms, for whom, and all that the sheet has warned of: somebody else may have allowed it, and handed
 * the phone back.
 */
export function purposeOfRequest(
  t: TFunction,
  rpc: Rpc,
  payments: ListedPayment[],
  host: string,
  warnings: string[]
) {
  const purposes = payments.flatMap((payment) => purposeOfOne(t, payment))
  const { title } = getDisplayTextFromAction(t, kindOf(rpc), '')
  const isLong = purposes.length > MOST_PURPOSES
  const mayTake = t('walletConnectRequest.mayTakeMoney')
  const all = isLong && !warnings.includes(mayTake) ? [mayTake, ...warnings] : warnings
  const known = purposes.length && !isLong ? purposes : [title]
  return [...all, ...known, host].filter(Boolean).join('\n')
}
