import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import TextButton from 'src/components/TextButton'
import { Colors } from 'src/styles/colors'
import { startStopwatch } from 'src/utils/stopwatch'

const WAIT_SECONDS = 30

export default function ResendButtonWithDelay({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  const [secondsRemaining, setSecondsRemaining] = useState(WAIT_SECONDS)
  const isWaiting = secondsRemaining > 0

  useEffect(() => {
    if (!isWaiting) return
    // Timers rest while the user looks for the SMS in another app.
    const waited = startStopwatch()
    const ticker = setInterval(
      () => setSecondsRemaining(Math.round(WAIT_SECONDS - waited() / 1000)),
      1000
    )
    return () => clearInterval(ticker)
  }, [isWaiting])

  const resend = () => {
    setSecondsRemaining(WAIT_SECONDS)
    onPress()
  }

  return (
    <TextButton
      onPress={resend}
      disabled={isWaiting}
      style={[styles.text, isWaiting && styles.waiting]}
      testID="PhoneVerificationResendSmsBtn"
    >
      {isWaiting
        ? t('phoneVerificationInput.resendButtonNotYetAvailable', { secondsRemaining })
        : t('phoneVerificationInput.resendButton')}
    </TextButton>
  )
}

const styles = StyleSheet.create({
  text: { color: Colors.onboardingBrownLight, fontVariant: ['tabular-nums'], textAlign: 'center' },
  waiting: { color: Colors.gray3 },
})
