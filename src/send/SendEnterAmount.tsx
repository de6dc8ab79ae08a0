import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import type BigNumber from 'bignumber.js'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SendEvents } from 'src/analytics/Events'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import EnterAmount from 'src/send/amount/EnterAmount'
import SendProceed, { type ProceedArgs } from 'src/send/amount/SendProceed'
import { lastUsedTokenIdSelector } from 'src/send/selectors'
import { usePrepareSendTransactions } from 'src/send/usePrepareSendTransactions'
import { useMultichainFeatures } from 'src/statsig/hooks'
import { useSelector } from 'src/store/hooks'
import {
  sortedTokensWithBalanceOrShowZeroBalanceSelector,
  tokensListSelector,
} from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { Logger } from 'src/utils/Logger'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'

const everyNetwork = Object.values(NetworkId)

type Props = NativeStackScreenProps<StackParamList, Screens.SendEnterAmount>

export default function SendEnterAmount({ route }: Props) {
  const { recipient, origin, isFromScan, defaultTokenIdOverride, forceTokenId } = route.params
  const { t } = useTranslation()
  const { showSend } = useMultichainFeatures()
  const offers = useSelector((state) =>
    sortedTokensWithBalanceOrShowZeroBalanceSelector(state, showSend)
  )
  const everyToken = useSelector((state) => tokensListSelector(state, everyNetwork))
  const lastUsedTokenId = useSelector(lastUsedTokenIdSelector)
  const walletAddress = useSelector(walletAddressSelector)
  const localCurrency = useSelector(getLocalCurrencyCode)
  const localCurrencyExchangeRate = useSelector(usdToLocalCurrencyRateSelector)
  const preparation = usePrepareSendTransactions()

  const tokens = forceTokenId
    ? everyToken.filter((one) => one.tokenId === defaultTokenIdOverride)
    : offers
  // Only a withdrawal to an exchange can bring a token of a network on which nothing may be sent.
  const closedNetwork = tokens.find((token) => !showSend.includes(token.networkId))?.networkId
  const offered = (tokenId?: string) => tokens.find((token) => token.tokenId === tokenId)
  const lastUsed = offered(lastUsedTokenId)
  const lastUsedToken = lastUsed?.balance.gt(0) ? lastUsed : undefined // it may have been spent

  const handleRefreshPreparedTransactions = (
    amount: BigNumber,
    token: TokenInfo,
    feeCurrencies: TokenInfo[]
  ) => {
    if (!walletAddress) {
      Logger.error(
        'SendEnterAmount',
        'Wallet address not set. Cannot refresh prepared transactions.'
      )
      return
    }
    preparation.refreshPreparedTransactions({
      amount,
      token,
      recipientAddress: recipient.address,
      walletAddress,
      feeCurrencies,
    })
  }

  const handleReviewSend = ({ tokenAmount, localAmount, token, amountEnteredIn }: ProceedArgs) => {
    if (preparation.prepareTransactionsResult?.type !== 'possible')
      throw new Error('No prepared transactions found')
    const { tokenId, networkId } = token
    const tokenAddress = token.address ?? undefined
    navigate(Screens.SendConfirmation, {
      origin,
      isFromScan,
      transactionData: {
        tokenId,
        recipient,
        inputAmount: tokenAmount,
        amountIsInLocalCurrency: false,
        tokenAddress,
        tokenAmount,
      },
    })
    AppAnalytics.track(SendEvents.send_amount_continue, {
      origin,
      isScan: isFromScan,
      recipientType: recipient.recipientType,
      localCurrencyExchangeRate,
      localCurrency,
      localCurrencyAmount: localAmount?.toFixed(2) ?? null,
      underlyingTokenAddress: tokenAddress,
      underlyingTokenSymbol: token.symbol,
      underlyingAmount: tokenAmount.toFixed(),
      amountInUsd: tokenAmount.times(token.priceUsd ?? 0).toFixed(2),
      amountEnteredIn,
      tokenId,
      networkId,
    })
  }

  return (
    <EnterAmount
      tokens={tokens}
      defaultToken={offered(defaultTokenIdOverride) ?? lastUsedToken}
      prepareTransactionsResult={preparation.prepareTransactionsResult}
      prepareTransactionError={preparation.prepareTransactionError}
      onClearPreparedTransactions={preparation.clearPreparedTransactions}
      onRefreshPreparedTransactions={handleRefreshPreparedTransactions}
      tokenSelectionDisabled={forceTokenId}
      onPressProceed={handleReviewSend}
      ProceedComponent={SendProceed}
      disableProceed={!!closedNetwork}
    >
      {closedNetwork && (
        <InLineNotification
          variant={NotificationVariant.Warning}
          description={t('networkNotOffered', { network: NETWORK_NAMES[closedNetwork] })}
        />
      )}
    </EnterAmount>
  )
}

SendEnterAmount.navigationOptions = headerWithBackButton
