import { StyleSheet } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title: string
  description: string
  buttonLabel: string
  onPress: () => void
  secondaryButtonLabel?: string
  onPressSecondary?: () => void
  /** What was pressed is under way. */
  isBusy?: boolean
  testID: string
}

/** For when there is no wallet to go on with. */
export default function AccountErrorScreen({
  title,
  description,
  buttonLabel,
  onPress,
  secondaryButtonLabel,
  onPressSecondary,
  isBusy,
  testID,
}: Props) {
  return (
    <ScreenLayout contentStyle={styles.content}>
      <Text style={styles.title} accessibilityRole="header" testID={testID}>
        {title}
      </Text>
      <Text style={styles.description}>{description}</Text>
      {isBusy ? (
        <ActivityIndicator size="large" />
      ) : (
        <TextButton onPress={onPress} testID={`${testID}Button`}>
          {buttonLabel}
        </TextButton>
      )}
      {!isBusy && !!secondaryButtonLabel && !!onPressSecondary && (
        <TextButton
          onPress={onPressSecondary}
          containerStyle={styles.secondary}
          testID={`${testID}ButtonSecondary`}
        >
          {secondaryButtonLabel}
        </TextButton>
      )}
    </ScreenLayout>
  )
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center', padding: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  description: {
    ...typeScale.bodyMedium,
    textAlign: 'center',
    marginTop: Spacing.Regular16,
    marginBottom: Spacing.Thick24,
  },
  secondary: { marginTop: Spacing.Large32 },
})
