import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SwapEvents } from 'src/analytics/Events'
import InLineNotification, {
  type InLineNotificationProps,
  NotificationVariant,
} from 'src/components/InLineNotification'
import { useLocalCurrencyCode } from 'src/localCurrency/hooks'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import PreparationNotice from 'src/send/PreparationNotice'
import { getPairProperties } from 'src/swap/analytics'
import { Field } from 'src/swap/types'
import type { SwapForm } from 'src/swap/useSwapForm'
import { Logger } from 'src/utils/Logger'
import { asDigits } from 'src/utils/typedAmount'
import { NETWORK_NAMES } from 'src/web3/networkNames'

type Notice = Omit<InLineNotificationProps, 'variant'> & { variant?: NotificationVariant }

/** The one warning that matters, and the notice of a swap that failed. */
export default function SwapWarnings({ form, feesLink }: { form: SwapForm; feesLink: string }) {
  const { t } = useTranslation()
  const localCurrency = useLocalCurrencyCode()
  const { warnings, quote, fromToken, toToken, fees, state } = form

  const warnsOfImpact = warnings.showPriceImpactWarning || warnings.showMissingPriceImpactWarning
  const reportImpact = useEffectEvent(() => {
    if (!quote || !fromToken || !toToken) {
      Logger.error('SwapScreen', 'fromToken or toToken not found')
      return
    }
    AppAnalytics.track(SwapEvents.swap_price_impact_warning_displayed, {
      ...getPairProperties(fromToken, toToken),
      amount: form.amounts.FROM.toFixed(),
      amountType: 'sellAmount',
      priceImpact: quote.estimatedPriceImpact,
      provider: quote.provider,
    })
  })
  useEffect(() => {
    if (warnsOfImpact) reportImpact()
  }, [warnsOfImpact])

  function describeWarning(): Notice | undefined {
    const prepared = quote?.preparedTransactions
    const sold = { tokenSymbol: fromToken?.symbol }
    if (warnings.showCrossChainFeeWarning) {
      const values = {
        tokenSymbol: fees.crossChainFee?.token.symbol,
        networkName: NETWORK_NAMES[form.networkId],
        tokenAmount: fees.crossChainFee?.nativeTokenBalanceDeficit.abs().toFormat(),
      }
      return {
        title: t('swapScreen.crossChainFeeWarning.title', values),
        description: t('swapScreen.crossChainFeeWarning.body', values),
      }
    }
    if (
      warnings.showDecreaseSpendForGasWarning &&
      prepared?.type === 'need-decrease-spend-amount-for-gas'
    ) {
      const values = { feeTokenSymbol: prepared.feeCurrency.symbol }
      return {
        title: t('swapScreen.decreaseSwapAmountForGasWarning.title', values),
        description: t('swapScreen.decreaseSwapAmountForGasWarning.body', values),
        ctaLabel: t('swapScreen.decreaseSwapAmountForGasWarning.cta'),
        onPressCta: () => form.enterAmount(asDigits(prepared.decreasedSpendAmount)),
      }
    }
    if (
      warnings.showNotEnoughBalanceForGasWarning &&
      prepared?.type === 'not-enough-balance-for-gas'
    ) {
      const feeCurrencies = prepared.feeCurrencies.map(({ symbol }) => symbol).join(', ')
      return {
        title: t('swapScreen.notEnoughBalanceForGas.title'),
        description: t('swapScreen.notEnoughBalanceForGas.description', { feeCurrencies }),
      }
    }
    if (warnings.showInsufficientBalanceWarning) {
      return {
        title: t('swapScreen.insufficientBalanceWarning.title', sold),
        description: t('swapScreen.insufficientBalanceWarning.body', sold),
      }
    }
    if (warnings.showUnsupportedTokensWarning) {
      return {
        variant: NotificationVariant.Info,
        title: t('swapScreen.unsupportedTokensWarning.title'),
        description: t('swapScreen.unsupportedTokensWarning.body'),
      }
    }
    if (warnings.showSwitchedToNetworkWarning && state.switchedToNetworkId) {
      const networkName = NETWORK_NAMES[state.switchedToNetworkId]
      return {
        variant: NotificationVariant.Info,
        title: t('swapScreen.switchedToNetworkWarning.title', { networkName }),
        description: t('swapScreen.switchedToNetworkWarning.body', {
          networkName,
          context: state.selectingField === Field.FROM ? 'swapTo' : 'swapFrom',
        }),
      }
    }
    if (warnings.showMaxSwapAmountWarning) {
      return {
        title: t('swapScreen.maxSwapAmountWarning.titleV1_74', sold),
        description: t('swapScreen.maxSwapAmountWarning.bodyV1_74', sold),
        ctaLabel: t('swapScreen.maxSwapAmountWarning.learnMore'),
        onPressCta: () => {
          AppAnalytics.track(SwapEvents.swap_gas_fees_learn_more)
          navigate(Screens.WebViewScreen, { uri: feesLink })
        },
      }
    }
    if (warnings.showPriceImpactWarning) {
      return {
        title: t('swapScreen.priceImpactWarning.title'),
        description: t('swapScreen.priceImpactWarning.body'),
      }
    }
    if (warnings.showNoUsdPriceWarning) {
      const values = { localCurrency, tokenSymbol: toToken?.symbol }
      return {
        title: t('swapScreen.noUsdPriceWarning.title', values),
        description: t('swapScreen.noUsdPriceWarning.description', values),
      }
    }
    if (warnings.showMissingPriceImpactWarning) {
      return {
        title: t('swapScreen.missingSwapImpactWarning.title'),
        description: t('swapScreen.missingSwapImpactWarning.body'),
      }
    }
    return undefined
  }

  const warning = describeWarning()
  return (
    <>
      {warning && <InLineNotification variant={NotificationVariant.Warning} {...warning} />}
      <PreparationNotice
        isWaiting={form.fetchingSwapQuote && !form.hasQuoteFailed}
        screen="SwapScreen"
      />
      {form.hasQuoteFailed && (
        <InLineNotification
          variant={NotificationVariant.Warning}
          description={t('swapScreen.fetchSwapQuoteFailed')}
          ctaLabel={t('retryVerification')}
          onPressCta={form.refresh}
          testID="SwapScreen/QuoteFailed"
        />
      )}
      {form.hasFailed && (
        <InLineNotification
          variant={NotificationVariant.Warning}
          title={t('swapScreen.confirmSwapFailedWarning.title')}
          description={t('swapScreen.confirmSwapFailedWarning.body')}
        />
      )}
    </>
  )
}
