import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import DiscoverCard from 'src/earn/discover/DiscoverCard'
import CircledIcon from 'src/icons/CircledIcon'
import EarnCoins from 'src/icons/EarnCoins'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export default function EarnEntrypoint() {
  const { t } = useTranslation()
  const open = () => {
    AppAnalytics.track(EarnEvents.earn_entrypoint_press)
    navigate(Screens.EarnInfoScreen)
  }

  return (
    <DiscoverCard title={t('earnFlow.entrypoint.title')} onPress={open} testID="EarnEntrypoint">
      <View style={styles.row}>
        <CircledIcon radius={32} backgroundColor={Colors.successLight}>
          <EarnCoins size={20} color={Colors.successDark} />
        </CircledIcon>
        <View style={styles.texts}>
          <Text style={styles.subtitle}>{t('earnFlow.entrypoint.subtitle')}</Text>
          <Text style={styles.description}>{t('earnFlow.entrypoint.description')}</Text>
        </View>
      </View>
    </DiscoverCard>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.Smallest8 },
  texts: { flex: 1 },
  subtitle: typeScale.labelSemiBoldSmall,
  description: { ...typeScale.bodySmall, color: Colors.gray4 },
})
