import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { FiatExchangeFlow } from 'src/fiatExchanges/types'
import CircledIcon from 'src/icons/CircledIcon'
import EarnCoins from 'src/icons/EarnCoins'
import ExploreTokens from 'src/icons/ExploreTokens'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

function goToAddFunds() {
  AppAnalytics.track(FiatExchangeEvents.cico_add_get_started_selected)
  navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow: FiatExchangeFlow.CashIn })
}

/** Invites a wallet without activity to add funds. */
export default function GetStarted() {
  const { t } = useTranslation()
  useOnMount(() => {
    AppAnalytics.track(FiatExchangeEvents.cico_add_get_started_impression)
  })
  return (
    <View style={styles.container} testID="GetStarted">
      <Text style={styles.heading}>{t('getStarted')}</Text>
      <Touchable
        style={styles.card}
        borderRadius={8}
        onPress={goToAddFunds}
        testID="GetStarted/Touchable"
      >
        <Text style={styles.cardTitle}>{t('getStartedHome.titleV1_86')}</Text>
        <EarnItem />
        <Item
          title={t('getStartedHome.exploreTokens')}
          body={t('getStartedHome.exploreTokensBody')}
        >
          <ExploreTokens />
        </Item>
      </Touchable>
    </View>
  )
}

export function EarnItem() {
  const { t } = useTranslation()
  return (
    <Item title={t('earnFlow.entrypoint.title')} body={t('earnFlow.entrypoint.description')}>
      <CircledIcon radius={32} backgroundColor={Colors.successLight}>
        <EarnCoins size={20} color={Colors.successDark} />
      </CircledIcon>
    </Item>
  )
}

function Item({ title, body, children }: { title: string; body: string; children: ReactNode }) {
  return (
    <View style={styles.item}>
      {children}
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.body}>{body}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  container: { padding: Spacing.Regular16, gap: Spacing.Small12 },
  heading: { ...typeScale.labelSmall, color: Colors.gray4 },
  card: {
    padding: Spacing.Regular16,
    gap: Spacing.Regular16,
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 8,
  },
  cardTitle: typeScale.labelSemiBoldMedium,
  item: { flexDirection: 'row', gap: Spacing.Small12 },
  texts: { flex: 1 },
  title: typeScale.labelSemiBoldSmall,
  body: { ...typeScale.bodyXSmall, color: Colors.gray4 },
})
