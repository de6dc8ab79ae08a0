/*
 * Shows a checkmark for a moment once the recovery phrase has been backed up, then moves on
 * without any input. A timer started on mount picks the destination: the security menu with its
 * removal prompt when the account is being removed, otherwise home. The back button is swallowed
 * meanwhile, so the timer is the way out.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { backupCompletedSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import Checkmark from 'src/icons/Checkmark'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigate, navigateHome } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'
import { useBackHandler } from 'src/utils/useBackHandler'
import { useOnMount } from 'src/utils/useOnMount'

/**
 * Two seconds, counted from the mount.
 */
const SHOWN_FOR_MS = 2000

type Props = NativeStackScreenProps<StackParamList, Screens.BackupComplete>

export default function BackupComplete({ route }: Props) {
  const { t } = useTranslation()
  const backupCompleted = useSelector(backupCompletedSelector)

  // This screen leaves by itself. Going back would lead to the quiz, which is over and would spin for good.
  useBackHandler(() => true)

  useOnMount(() => {
    const timer = setTimeout(() => {
      // Tested first, so proving the phrase for a removal isn't tracked as a completed backup,
      // even where backupCompleted is true.
      if (route.params?.isAccountRemoval) {
        navigate(Screens.SecuritySubmenu, { promptConfirmRemovalModal: true })
      } else if (backupCompleted) {
        AppAnalytics.track(OnboardingEvents.backup_complete)
        navigateHome()
      } else {
        Logger.error(
          'backup/BackupComplete',
          'Backup complete screen should not be reachable without completing backup'
        )
        // Leaves even in this unexpected case. Nothing is drawn without a completed backup and
        // going back is blocked, so staying would strand the user on an empty screen.
        navigateHome()
      }
    }, SHOWN_FOR_MS)
    // Without this, a screen that is removed before the two seconds are over would still navigate,
    // and pull the user away from wherever they are by then.
    return () => clearTimeout(timer)
  })

  return (
    <ScreenLayout contentStyle={styles.content}>
      {backupCompleted && (
        <>
          <Checkmark />
          <Text style={styles.text} accessibilityRole="header" testID="BackupComplete">
            {t('backupComplete.2')}
          </Text>
        </>
      )}
    </ScreenLayout>
  )
}

BackupComplete.navigationOptions = noHeaderGestureDisabled

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center', padding: Spacing.Thick24 },
  text: { ...typeScale.titleMedium, textAlign: 'center', marginTop: Spacing.Regular16 },
})
