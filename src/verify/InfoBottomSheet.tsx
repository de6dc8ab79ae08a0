import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheetLegacy from 'src/components/BottomSheetLegacy'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  isVisible: boolean
  onDismiss: () => void
  title: string
  body: string
  testID?: string
}

export default function InfoBottomSheet({ isVisible, onDismiss, title, body, testID }: Props) {
  const { t } = useTranslation()
  return (
    <BottomSheetLegacy
      isVisible={isVisible}
      onBackgroundPress={onDismiss}
      opacity={0.25}
      testID={testID}
    >
      <View style={styles.content}>
        <Text style={styles.title} accessibilityRole="header">
          {title}
        </Text>
        <Text style={styles.body}>{body}</Text>
        <TextButton style={styles.dismiss} onPress={onDismiss}>
          {t('dismiss')}
        </TextButton>
      </View>
    </BottomSheetLegacy>
  )
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: Spacing.Regular16 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  body: { ...typeScale.bodyMedium, textAlign: 'center' },
  dismiss: { color: Colors.onboardingBrownLight },
})
