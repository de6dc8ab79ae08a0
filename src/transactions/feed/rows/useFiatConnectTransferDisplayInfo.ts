import BigNumber from 'bignumber.js'
import { useTranslation } from 'react-i18next'
import { FIATCONNECT_CURRENCY_TO_WALLET_CURRENCY } from 'src/fiatconnect/currencies'
import {
  cachedFiatAccountUsesSelector,
  getCachedFiatConnectTransferSelector,
} from 'src/fiatconnect/selectors'
import { FiatAccountType } from 'src/fiatconnect/types'
import type { LocalAmount } from 'src/localCurrency/types'
import { useSelector } from 'src/store/hooks'
import { useTokenInfo } from 'src/tokens/hooks'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { Logger } from 'src/utils/Logger'

const TAG = 'transferFeedUtils'

export interface FiatConnectTransferDisplayInfo {
  title: string
  subtitle: string
  tokenImageUrl?: string
  /** What reaches the user's account, in its currency. */
  localAmount?: LocalAmount
}

/** Nothing, unless the payment was that of a withdrawal to a bank or mobile-money account. */
export function useFiatConnectTransferDisplayInfo({
  amount,
  transactionHash,
}: TokenTransfer): FiatConnectTransferDisplayInfo | undefined {
  const { t } = useTranslation()
  const token = useTokenInfo(amount.tokenId)
  const transfer = useSelector(getCachedFiatConnectTransferSelector(transactionHash.toLowerCase()))
  const accountType = useSelector(
    (state) =>
      transfer &&
      cachedFiatAccountUsesSelector(state).find(
        ({ fiatAccountId }) => fiatAccountId === transfer.fiatAccountId
      )?.fiatAccountType
  )
  if (!transfer || !accountType) return undefined

  const { transferType, cryptoType, cryptoAmount, fiatType, fiatAmount } = transfer.quote
  if (transferType !== 'TransferOut') {
    Logger.debug(TAG, 'useFiatConnectTransferDisplayInfo only supports transfers out (withdraws)')
    return undefined
  }
  if (accountType !== FiatAccountType.BankAccount && accountType !== FiatAccountType.MobileMoney) {
    Logger.debug(TAG, 'useFiatConnectTransferDisplayInfo received an unsupported FiatAccountType')
    return undefined
  }
  const currencyCode = FIATCONNECT_CURRENCY_TO_WALLET_CURRENCY[fiatType]
  const value = new BigNumber(fiatAmount)
  return {
    title: t('feedItemFcTransferWithdraw', { crypto: cryptoType }),
    subtitle: t(`feedItemFcTransfer${accountType}`),
    tokenImageUrl: token?.imageUrl,
    localAmount: currencyCode && {
      value: value.negated(),
      currencyCode,
      exchangeRate: value.div(cryptoAmount),
    },
  }
}
