/*
 * Chooses between two views by the state of the backup. Before it, an introduction leads into the
 * education screens; afterwards, the phrase itself is shown with a link to the guide. The choice
 * follows the store, so the view switches by itself when the backup is completed. Only the second
 * view loads the phrase, through useAccountKey.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { backupCompletedSelector, isPhraseLostSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import BackupPhraseContainer, {
  BackupPhraseContainerMode,
  BackupPhraseType,
} from 'src/backup/BackupPhraseContainer'
import PhraseUnavailable from 'src/backup/PhraseUnavailable'
import { useAccountKey } from 'src/backup/useAccountKey'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Logo from 'src/images/Logo'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** The way to the recovery phrase: its backup, and later a look at it. */
export default function BackupIntroduction() {
  const isCompleted = useSelector(backupCompletedSelector)
  const isPhraseLost = useSelector(isPhraseLostSelector)
  // A lost phrase takes the second view even if it was never backed up. There is nothing left to
  // write down then, and that view can say so, while the introduction would lead into a backup
  // that can't be finished.
  return isCompleted || isPhraseLost ? <AccountKeyPostSetup /> : <AccountKeyIntro />
}

BackupIntroduction.navigationOptions = headerWithBackButton

/**
 * Never touches the phrase; it only explains what comes next and starts the backup.
 */
function AccountKeyIntro() {
  const { t } = useTranslation()
  const start = () => {
    AppAnalytics.track(OnboardingEvents.backup_start)
    // Passes no nextScreen, unlike the guide link in AccountKeyPostSetup, which names this screen
    // as the place to go on to.
    navigate(Screens.AccountKeyEducation)
  }
  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={
        <Button
          text={t('continue')}
          size={BtnSizes.FULL}
          onPress={start}
          testID="SetUpAccountKey"
        />
      }
    >
      <Logo />
      <Text style={styles.title} accessibilityRole="header">
        {t('introBackUpPhrase')}
      </Text>
      <Text style={styles.text}>{t('introCompleteQuiz')}</Text>
    </ScreenLayout>
  )
}

/**
 * Shows the phrase read-only, or the reason why it can't be shown together with a way to try
 * again. The text below the phrase is left out only when the phrase is lost; for another failure
 * it stays, as a new attempt may still bring the phrase up.
 */
function AccountKeyPostSetup() {
  const { t } = useTranslation()
  // Failure is checked before phrase below, so the phrase container is also what shows while there
  // is neither of the two.
  const { phrase, failure, tryAgain } = useAccountKey('BackupIntroduction')
  const goToAccountKeyGuide = () =>
    navigate(Screens.AccountKeyEducation, { nextScreen: Screens.BackupIntroduction })
  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={
        <TextButton onPress={goToAccountKeyGuide} containerStyle={styles.guide}>
          {t('postSetupCTA')}
        </TextButton>
      }
      testID="RecoveryPhraseContainer"
    >
      <Text style={styles.title} accessibilityRole="header">
        {t('postSetupTitle')}
      </Text>
      {failure ? (
        <PhraseUnavailable failure={failure} onTryAgain={tryAgain} />
      ) : (
        <BackupPhraseContainer
          value={phrase}
          mode={BackupPhraseContainerMode.READONLY}
          type={BackupPhraseType.BACKUP_KEY}
          includeHeader={false}
        />
      )}
      {failure !== 'lost' && <Text style={[styles.text, styles.below]}>{t('postSetupBody')}</Text>}
    </ScreenLayout>
  )
}

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24 },
  title: { ...typeScale.titleMedium, marginVertical: Spacing.Regular16 },
  text: typeScale.bodyMedium,
  below: { marginTop: Spacing.Regular16 },
  guide: { alignSelf: 'center' },
})
