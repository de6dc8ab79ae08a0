import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Dialog from 'src/components/Dialog'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import type { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import type { CICOFlow } from 'src/fiatExchanges/types'
import InfoIcon from 'src/icons/InfoIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Marks a provider that has just joined. It lies over its row's corner, as a button holds no other. */
export default function NewProviderLabel({
  quote,
  flow,
}: {
  quote: NormalizedQuote
  flow: CICOFlow
}) {
  const { t } = useTranslation()
  const [isExplained, setIsExplained] = useState(false)
  const explain = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_providers_new_info_opened, {
      flow,
      provider: quote.getProviderId(),
      paymentMethod: quote.getPaymentMethod(),
    })
    setIsExplained(true)
  }
  const close = () => setIsExplained(false)
  return (
    <>
      <Touchable
        onPress={explain}
        hitSlop={{ top: 6, bottom: 18, left: 8, right: 16 }}
        style={styles.label}
        testID={`newLabel-${quote.getProviderName()}`}
      >
        <Text style={styles.text}>{t('selectProviderScreen.newLabel')}</Text>
        <InfoIcon size={12} color={Colors.white} />
      </Touchable>
      <Dialog
        isVisible={isExplained}
        title={t('selectProviderScreen.newDialog.title')}
        actionText={t('selectProviderScreen.newDialog.dismiss')}
        actionPress={close}
        testID="newDialog"
      >
        {t('selectProviderScreen.newDialog.body')}
      </Dialog>
    </>
  )
}

const styles = StyleSheet.create({
  label: {
    position: 'absolute',
    top: 6,
    right: Spacing.Regular16,
    minHeight: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Tiny4,
    paddingHorizontal: Spacing.Smallest8,
    borderRadius: Spacing.Small12,
    backgroundColor: Colors.gray4,
  },
  text: { ...typeScale.labelSemiBoldXSmall, color: Colors.white },
})
