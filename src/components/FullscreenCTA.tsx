/*
 * Fills the window with a centred title and subtitle, the children below them and one button at
 * the foot. Only the upper part scrolls: the button stands outside the scroll view, so it stays in
 * place however long the children are. Texts, handler and busy state all come from the owner.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import Button from 'src/components/Button'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title: string
  subtitle: string
  CTAText: string
  CTAHandler: () => void
  /**
   * Goes to the button both as disabled and as showLoading, so that one flag stops further presses
   * and shows the wait.
   */
  isBusy?: boolean
  children?: ReactNode
}

/** A notice that takes the whole window and offers one way on. */
export default function FullscreenCTA({
  title,
  subtitle,
  CTAText,
  CTAHandler,
  isBusy,
  children,
}: Props) {
  return (
    <SafeAreaView style={styles.container}>
      <ScrollView style={styles.rest}>
        <View style={styles.header}>
          <Text style={styles.title} accessibilityRole="header">
            {title}
          </Text>
          <Text style={styles.subtitle}>{subtitle}</Text>
        </View>
        {children}
      </ScrollView>
      <Button
        text={CTAText}
        onPress={CTAHandler}
        disabled={isBusy}
        showLoading={isBusy}
        style={styles.button}
        testID="ErrorContinueButton"
      />
    </SafeAreaView>
  )
}

/**
 * The flex of rest gives the scroll view the height that the button leaves, which is what holds
 * the button at the foot even under short content.
 */
const styles = StyleSheet.create({
  container: {
    flex: 1,
    backgroundColor: Colors.white,
    padding: Spacing.Regular16,
  },
  // At least, so that large letters still have room.
  header: {
    minHeight: 120,
    justifyContent: 'center',
    gap: Spacing.Smallest8,
    paddingBottom: Spacing.Regular16,
  },
  title: { ...typeScale.titleMedium, textAlign: 'center' },
  subtitle: { ...typeScale.titleSmall, textAlign: 'center' },
  rest: { flex: 1 },
  button: { justifyContent: 'center', paddingTop: Spacing.Regular16 },
})
