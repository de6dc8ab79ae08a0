import BigNumber from 'bignumber.js'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { translator } from 'src/i18n/translator'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { formatShortenedAddress } from 'src/recipients/recipient'
import type { TokenInfo } from 'src/tokens/types'
import { inWholeTokens } from 'src/tokens/units'
import { purposeOf } from 'src/transactions/sending/purposeOf'
import { getDisplayTextFromAction } from 'src/walletConnect/getDisplayTextFromAction'
import { isUnlimited, paymentsSaid, withTokens } from 'src/walletConnect/paymentsOf'
import { kindOf } from 'src/walletConnect/requestParams'
import type { ListedPayment } from 'src/walletConnect/types'

function purposeOfOne({ payment, token }: ListedPayment) {
  if (!token || !payment.payee) return []
  const { t } = translator
  const payee = formatShortenedAddress(payment.payee)
  const amount = new BigNumber(inWholeTokens(payment.amount, token.decimals))
  if (!payment.isAllowance) return purposeOf(amount, token.symbol, payee)
  const most = isUnlimited(payment)
    ? t('walletConnectRequest.unlimited', { tokenSymbol: token.symbol })
    : `${formatValueToDisplay(amount)} ${token.symbol}`
  return `${t('allow')}: ${most} → ${payee}`
}

/** What the PIN confirms, and for whom: somebody else may have allowed it, and handed the phone back. */
export const purposeOfRequest = (
  { params: { request } }: WalletConnectSessionRequest,
  prepared: SerializablePreparedTransaction | undefined,
  tokens: TokenInfo[]
) =>
  withTokens(paymentsSaid(request, prepared), tokens).flatMap(purposeOfOne).join('\n') ||
  getDisplayTextFromAction(translator.t, kindOf(request), '').title
