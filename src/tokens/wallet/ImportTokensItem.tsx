import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import CircledIcon from 'src/icons/CircledIcon'
import QuickActionsAdd from 'src/icons/quick-actions/Add'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export default function ImportTokensItem() {
  const { t } = useTranslation()
  const handlePress = () => {
    AppAnalytics.track(AssetsEvents.import_token_screen_open)
    navigate(Screens.TokenImport)
  }
  return (
    <Touchable onPress={handlePress} style={[styles.row, ringInside]} testID="ImportTokensItem">
      <CircledIcon radius={32} backgroundColor={Colors.successLight}>
        <QuickActionsAdd color={Colors.successDark} />
      </CircledIcon>
      <Text style={styles.text}>{t('assets.importTokens')}</Text>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
  },
  text: { ...typeScale.labelMedium, flex: 1 },
})
