import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import ActivityIndicator from 'src/components/ActivityIndicator'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import { CryptoAmount, FiatAmount } from 'src/fiatExchanges/amounts'
import Disclaimer from 'src/fiatExchanges/providers/Disclaimer'
import {
  CoinbasePaymentSection,
  ExchangesSection,
  LegacyMobileMoneySection,
} from 'src/fiatExchanges/providers/otherSections'
import PaymentMethodSection, {
  sectionMethods,
} from 'src/fiatExchanges/providers/PaymentMethodSection'
import { useOffers } from 'src/fiatExchanges/providers/useOffers'
import { CICOFlow, FiatExchangeFlow } from 'src/fiatExchanges/types'
import Trans from 'src/i18n/Trans'
import { getDefaultLocalCurrencyCode, getLocalCurrencyCode } from 'src/localCurrency/selectors'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.SelectProvider>

/** Every way to buy or sell an amount of a token, by payment method. */
export default function SelectProviderScreen({ route }: Props) {
  const { flow, tokenId, amount } = route.params
  const fiatType = useSelector(getLocalCurrencyCode)
  const defaultFiatType = useSelector(getDefaultLocalCurrencyCode)
  const { isLoading, isFailed, tryAgain, analyticsData, ...offers } = useOffers(route.params)
  const { quotes, legacyProviders, coinbasePay, exchanges } = offers
  const isCashIn = flow === CICOFlow.CashIn

  const reportResult = useEffectEvent(() => {
    const { transferCryptoAmount: _, ...choices } = analyticsData
    AppAnalytics.track(FiatExchangeEvents.cico_providers_fetch_quotes_result, {
      fiatType,
      defaultFiatType,
      ...choices,
      flow,
      ...(isCashIn ? { fiatAmount: amount.fiat } : { cryptoAmount: amount.crypto }),
    })
  })
  const optionCount = isLoading ? undefined : analyticsData.totalOptions
  useEffect(() => {
    if (optionCount !== undefined) reportResult()
  }, [optionCount])

  if (isLoading) {
    return (
      <View style={styles.centred}>
        <ActivityIndicator size="large" testID="QuotesLoading" />
      </View>
    )
  }
  if (!optionCount) {
    return (
      <NothingToShow
        flow={flow}
        symbol={analyticsData.cryptoType}
        onTryAgain={isFailed ? tryAgain : undefined}
      />
    )
  }

  const shared = { flow, tokenId, analyticsData }
  return (
    <ScreenLayout>
      <Text style={styles.amount} testID="AmountSpentInfo">
        <Trans i18nKey={`selectProviderScreen.${isCashIn ? 'cashIn' : 'cashOut'}.amountSpentInfo`}>
          {isCashIn ? (
            <FiatAmount amount={amount.fiat} currency={fiatType} testID="AmountSpentInfo/Fiat" />
          ) : (
            <CryptoAmount
              amount={amount.crypto}
              tokenId={tokenId}
              testID="AmountSpentInfo/Crypto"
            />
          )}
        </Trans>
      </Text>
      {sectionMethods.map((method) => (
        <PaymentMethodSection
          key={method}
          paymentMethod={method}
          normalizedQuotes={quotes}
          flow={flow}
          analyticsData={analyticsData}
        />
      ))}
      {legacyProviders[0] && <LegacyMobileMoneySection provider={legacyProviders[0]} {...shared} />}
      {coinbasePay && (
        <CoinbasePaymentSection cryptoAmount={amount.crypto} {...coinbasePay} {...shared} />
      )}
      <ExchangesSection exchanges={exchanges} {...shared} />
      <Disclaimer
        flow={flow}
        isLimited={sectionMethods.some((method) => !analyticsData.paymentMethodsAvailable[method])}
      />
    </ScreenLayout>
  )
}

interface NothingProps {
  flow: CICOFlow
  symbol: string
  /** Given when some services haven't answered: there may be offers or none. */
  onTryAgain?: () => void
}

function NothingToShow({ flow, symbol, onTryAgain }: NothingProps) {
  const { t } = useTranslation()
  const switchCurrency = () =>
    navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow: FiatExchangeFlow[flow] })
  return (
    <ScreenLayout contentStyle={styles.centred}>
      <Text style={styles.nothing} testID={onTryAgain ? 'OffersUnavailable' : 'NoPaymentMethods'}>
        {onTryAgain ? t('fetchFailed') : t('noPaymentMethods', { digitalAsset: symbol })}
      </Text>
      {onTryAgain && (
        <TextButton onPress={onTryAgain} testID="TryAgain">
          {t('retryVerification')}
        </TextButton>
      )}
      <TextButton onPress={switchCurrency} testID="SwitchCurrency">
        {t('switchCurrency')}
      </TextButton>
      <TextButton onPress={() => navigate(Screens.SupportContact)} testID="ContactSupport">
        {t('contactSupport')}
      </TextButton>
    </ScreenLayout>
  )
}

function Title({ flow }: { flow: CICOFlow }) {
  const { t } = useTranslation()
  const isUkVariant = useFeatureGate(StatsigFeatureGates.SHOW_UK_COMPLIANT_VARIANT)
  const title =
    flow === CICOFlow.CashIn
      ? t(`fiatExchangeFlow.cashIn.selectProviderHeader${isUkVariant ? '_UK' : ''}`)
      : t('fiatExchangeFlow.cashOut.selectProviderHeader')
  return <HeaderTitleWithSubtitle title={title} />
}

SelectProviderScreen.navigationOptions = ({ route }: Props) => {
  const { flow } = route.params
  return {
    ...emptyHeader,
    headerLeft: () => (
      <BackButton eventName={FiatExchangeEvents.cico_providers_back} eventProperties={{ flow }} />
    ),
    headerTitle: () => <Title flow={flow} />,
  }
}

const styles = StyleSheet.create({
  centred: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Thick24,
    padding: Spacing.Thick24,
    backgroundColor: Colors.white,
  },
  nothing: { ...typeScale.labelLarge, textAlign: 'center' },
  amount: {
    ...typeScale.bodySmall,
    textAlign: 'center',
    margin: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderRadius: Spacing.Regular16,
    backgroundColor: Colors.gray1,
  },
})
