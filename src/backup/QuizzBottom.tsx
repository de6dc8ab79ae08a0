import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Mode } from 'src/backup/quiz'
import Button, { BtnSizes } from 'src/components/Button'
import LoadingSpinner from 'src/components/LoadingSpinner'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  isQuizComplete: boolean
  mode: Mode
  onPressSubmit: () => void
}

/** What follows the last word. */
export default function QuizzBottom({ isQuizComplete, mode, onPressSubmit }: Props) {
  const { t } = useTranslation()
  if (!isQuizComplete) return null
  switch (mode) {
    case Mode.Checking:
      return (
        <View style={styles.spinner}>
          <LoadingSpinner width={24} />
        </View>
      )
    case Mode.Failed:
      return (
        <Text style={styles.failed} accessibilityLiveRegion="assertive">
          {t('backupQuizFailed')}
        </Text>
      )
    default:
      return (
        <Button
          text={t('submit')}
          size={BtnSizes.FULL}
          onPress={onPressSubmit}
          testID="QuizSubmit"
        />
      )
  }
}

const styles = StyleSheet.create({
  spinner: { alignItems: 'center' },
  failed: { ...typeScale.bodyMedium, color: Colors.errorDark, textAlign: 'center' },
})
