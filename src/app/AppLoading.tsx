/*
 * Draws an empty safe area and, once 10 seconds have passed since mounting, a restart button at
 * its bottom. A single timer sets the only state, which never goes back.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { RESTART_APP_I18N_KEY, restartApp } from 'src/app/restartApp'
import Button from 'src/components/Button'
import { Spacing } from 'src/styles/styles'

const SHOW_RESTART_BUTTON_AFTER_MS = 10_000

/** Fills the window until the first screen is known. Offers a way out when that takes too long. */
export default function AppLoading() {
  const { t } = useTranslation()
  const [showRestartButton, setShowRestartButton] = useState(false)
  // The empty dependency list keeps a new drawing from starting the wait again. The cleanup stops
  // the timer when the first screen replaces this one in time.
  useEffect(() => {
    const timer = setTimeout(() => setShowRestartButton(true), SHOW_RESTART_BUTTON_AFTER_MS)
    return () => clearTimeout(timer)
  }, [])

  return (
    <SafeAreaView style={styles.container}>
      {showRestartButton && (
        <Button
          text={t(RESTART_APP_I18N_KEY)}
          onPress={restartApp}
          style={styles.button}
          testID="RestartButton"
        />
      )}
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'flex-end', padding: Spacing.Regular16 },
  button: { justifyContent: 'center' },
})
