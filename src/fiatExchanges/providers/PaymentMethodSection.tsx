import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { LayoutAnimation, StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Expandable from 'src/components/Expandable'
import ListItem from 'src/components/ListItem'
import Text from 'src/components/Text'
import QuoteRow from 'src/fiatExchanges/providers/QuoteRow'
import type { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import {
  type CICOFlow,
  PaymentMethod,
  type ProviderSelectionAnalyticsData,
} from 'src/fiatExchanges/types'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

/** The methods that have a section, in the order of the screen. */
export const sectionMethods = [
  PaymentMethod.Card,
  PaymentMethod.Bank,
  PaymentMethod.FiatConnectMobileMoney,
  PaymentMethod.Airtime,
] as const

const titles = {
  [PaymentMethod.Card]: 'selectProviderScreen.card',
  [PaymentMethod.Bank]: 'selectProviderScreen.bank',
  [PaymentMethod.FiatConnectMobileMoney]: 'selectProviderScreen.mobileMoney',
  [PaymentMethod.Airtime]: 'selectProviderScreen.airtime',
} as const

interface Props {
  paymentMethod: (typeof sectionMethods)[number]
  normalizedQuotes: NormalizedQuote[]
  flow: CICOFlow
  analyticsData: ProviderSelectionAnalyticsData
}

/** The quotes of one payment method: a single row, or a list that can be folded. */
export default function PaymentMethodSection(props: Props) {
  const { paymentMethod, normalizedQuotes, flow, analyticsData } = props
  const { t } = useTranslation()
  const quotes = normalizedQuotes.filter((quote) => quote.getPaymentMethod() === paymentMethod)
  const [isExpanded, setIsExpanded] = useState(true)
  useOnMount(() => {
    if (!quotes.length) return
    AppAnalytics.track(FiatExchangeEvents.cico_providers_section_impression, {
      flow,
      paymentMethod,
      quoteCount: quotes.length,
      providers: quotes.map((quote) => quote.getProviderId()),
    })
  })

  const toggle = () => {
    AppAnalytics.track(
      isExpanded
        ? FiatExchangeEvents.cico_providers_section_collapse
        : FiatExchangeEvents.cico_providers_section_expand,
      { flow, paymentMethod }
    )
    LayoutAnimation.easeInEaseOut()
    setIsExpanded(!isExpanded)
  }

  const title = t(titles[paymentMethod])
  const rows = quotes.map((quote, index) => (
    <QuoteRow
      key={`${quote.getProviderId()} ${normalizedQuotes.indexOf(quote)}`}
      quote={quote}
      flow={flow}
      analyticsData={analyticsData}
      index={index}
      title={quotes.length === 1 ? title : undefined}
    />
  ))
  if (quotes.length < 2) return rows
  return (
    <View>
      <ListItem onPress={toggle} isExpanded={isExpanded}>
        <Expandable isExpandable isExpanded={isExpanded}>
          <Text style={styles.title} testID={`${paymentMethod}/section`}>
            {title}
          </Text>
          <Text style={styles.count} testID={`${paymentMethod}/numProviders`}>
            {t('selectProviderScreen.numProviders', { count: quotes.length })}
          </Text>
        </Expandable>
      </ListItem>
      {isExpanded && rows}
    </View>
  )
}

const styles = StyleSheet.create({
  title: {
    ...typeScale.labelSmall,
    color: Colors.gray4,
    flexGrow: 1,
    flexBasis: textLength(112),
    marginRight: Spacing.Smallest8,
  },
  count: { ...typeScale.labelSmall, color: Colors.black, marginLeft: 'auto' },
})
