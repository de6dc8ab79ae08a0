import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { SPEND_MERCHANT_LINKS } from 'src/config'
import LinkRow from 'src/fiatExchanges/LinkRow'
import { translator } from 'src/i18n/translator'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { navigateToURI } from 'src/utils/linking'

/** Merchants that take the wallet's money. */
export default function Spend() {
  const { t } = useTranslation()
  const open = (name: string, link: string) => {
    AppAnalytics.track(FiatExchangeEvents.spend_merchant_link, { name, link })
    navigateToURI(link)
  }
  return (
    <ScreenLayout>
      <Text style={styles.intro}>{t('useBalanceWithMerchants')}</Text>
      {SPEND_MERCHANT_LINKS.map(({ name, link, ...more }) =>
        link ? (
          <LinkRow
            key={name}
            title={name}
            subtitle={'subtitleKey' in more ? t(more.subtitleKey) : undefined}
            onPress={() => open(name, link)}
          />
        ) : null
      )}
    </ScreenLayout>
  )
}

Spend.navigationOptions = () => ({
  ...emptyHeader,
  headerLeft: () => <BackButton eventName={FiatExchangeEvents.cico_spend_select_provider_back} />,
  headerTitle: () => <HeaderTitleWithSubtitle title={translator.t('spend')} />,
})

const styles = StyleSheet.create({
  intro: { ...typeScale.bodyMedium, padding: Spacing.Regular16 },
})
