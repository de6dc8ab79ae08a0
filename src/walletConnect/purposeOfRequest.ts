import BigNumber from 'bignumber.js'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { translator } from 'src/i18n/translator'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { formatShortenedAddress } from 'src/recipients/recipient'
import { inWholeTokens } from 'src/tokens/units'
import { getDisplayTextFromAction } from 'src/walletConnect/getDisplayTextFromAction'
import { isUnlimited } from 'src/walletConnect/paymentsOf'
import { kindOf } from 'src/walletConnect/requestParams'
import type { ListedPayment } from 'src/walletConnect/types'

function purposeOfOne({ payment, token }: ListedPayment) {
  if (payment.comes || payment.isEarlier) return []
  const { t } = translator
  const { amount, payee, isAllowance, decimals = token?.decimals } = payment
  const tokenSymbol = token?.symbol ?? formatShortenedAddress(payment.token ?? '')
  const sum =
    decimals === undefined
      ? tokenSymbol
      : `${formatValueToDisplay(new BigNumber(inWholeTokens(amount, decimals)))} ${tokenSymbol}`
  const much = isUnlimited(payment) ? t('walletConnectRequest.unlimited', { tokenSymbol }) : sum
  const what = `${t(isAllowance ? 'allow' : 'confirmTransaction')}: ${much}`
  return payee ? `${what} → ${formatShortenedAddress(payee)}` : what
}

/** What the PIN confirms, and for whom: somebody else may have allowed it, and handed the phone back. */
export const purposeOfRequest = (
  { params: { request } }: WalletConnectSessionRequest,
  payments: ListedPayment[]
) =>
  payments.flatMap(purposeOfOne).join('\n') ||
  getDisplayTextFromAction(translator.t, kindOf(request), '').title
