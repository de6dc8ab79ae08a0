/*
 * Shows one translated sentence in the middle of the screen and offers nothing to press. The
 * options set on the component take away the button and the gesture that lead back.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import Text from 'src/components/Text'
import { emptyHeader } from 'src/navigator/headers/presets'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** There is no way on from here. */
export default function SanctionedCountryErrorScreen() {
  const { t } = useTranslation()
  return (
    <SafeAreaView edges={['bottom']} style={styles.container}>
      <Text style={styles.text}>{t('unsupportedLocation')}</Text>
    </SafeAreaView>
  )
}

SanctionedCountryErrorScreen.navigationOptions = {
  ...emptyHeader,
  // Stands after the spread, so it wins over what the preset may hold. The swipe back is a way of
  // its own and needs the switch below.
  headerLeft: () => null,
  gestureEnabled: false,
}

const styles = StyleSheet.create({
  container: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: Spacing.Regular16,
  },
  text: { ...typeScale.bodyMedium, textAlign: 'center' },
})
