import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { CryptoAmount, FiatAmount } from 'src/fiatExchanges/amounts'
import NewProviderLabel from 'src/fiatExchanges/providers/NewProviderLabel'
import OfferRow from 'src/fiatExchanges/providers/OfferRow'
import type { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import { getSettlementTimeString, SettlementTime } from 'src/fiatExchanges/quotes/settlement'
import { CICOFlow, type ProviderSelectionAnalyticsData } from 'src/fiatExchanges/types'
import Trans from 'src/i18n/Trans'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useKnownToken } from 'src/tokens/hooks'

const settlementTexts = {
  [SettlementTime.LESS_THAN_ONE_HOUR]: 'selectProviderScreen.oneHour',
  [SettlementTime.LESS_THAN_X_HOURS]: 'selectProviderScreen.xHours',
  [SettlementTime.X_TO_Y_HOURS]: 'selectProviderScreen.xToYHours',
  [SettlementTime.LESS_THAN_X_DAYS]: 'selectProviderScreen.xDays',
  [SettlementTime.X_TO_Y_DAYS]: 'selectProviderScreen.xToYDays',
} as const

interface Props {
  quote: NormalizedQuote
  flow: CICOFlow
  analyticsData: ProviderSelectionAnalyticsData
  /** Its rank among the quotes of its payment method. */
  index: number
  /** Only the single quote of a payment method has one. */
  title?: string
}

export default function QuoteRow({ quote, flow, analyticsData, index, title }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const token = useKnownToken(quote.getTokenId())
  const currency = useSelector(getLocalCurrencyCode)
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  const isUkVariant = useFeatureGate(StatsigFeatureGates.SHOW_UK_COMPLIANT_VARIANT)

  const method = quote.getPaymentMethod()
  const fee = quote.getFeeInCrypto(usdToLocalRate, token)
  const received = quote.getReceiveAmount()
  const carrier = quote.getMobileCarrier()
  const requirement = carrier
    ? t('selectProviderScreen.mobileCarrierRequirement', { carrier })
    : quote.getKycInfo()
  const { timeString, ...bounds } = getSettlementTimeString(
    quote.getTimeEstimation(),
    settlementTexts
  )
  const isBest = !title && index === 0 && !!fee && !isUkVariant

  return (
    <View>
      <OfferRow
        title={title}
        tag={
          isBest && (
            <Text style={styles.tag} testID={`${method}/bestRate`}>
              {t('selectProviderScreen.bestRate')}
            </Text>
          )
        }
        headline={
          received ? (
            <Trans i18nKey="selectProviderScreen.receiveAmount">
              {flow === CICOFlow.CashIn ? (
                <CryptoAmount amount={received} tokenId={token.tokenId} />
              ) : (
                <FiatAmount amount={received} currency={currency} />
              )}
            </Trans>
          ) : (
            t('selectProviderScreen.feesVary')
          )
        }
        info={[requirement, t(timeString ?? 'selectProviderScreen.numDays', bounds)]
          .filter(Boolean)
          .join(' | ')}
        logo={quote.getProviderLogo()}
        name={quote.getProviderName()}
        onPress={quote.onPress(flow, dispatch, analyticsData, fee)}
        testIDs={{
          row: title ? `${method}/singleProvider` : `${method}/provider-${index}`,
          headline: title ? `${method}/provider-0` : `${method}/amount-${index}`,
          info: `${method}/provider-${index}/info`,
          provider: `${method}/singleProviderInfo`,
        }}
      />
      {quote.isProviderNew() && <NewProviderLabel quote={quote} flow={flow} />}
    </View>
  )
}

const styles = StyleSheet.create({
  tag: {
    ...typeScale.labelSemiBoldXSmall,
    color: Colors.successDark,
    backgroundColor: Colors.successLight,
    borderRadius: Spacing.Tiny4,
    paddingHorizontal: Spacing.Tiny4,
  },
})
