/*
 * Shows the recovery phrase and, where a confirmation is needed, lets the user go on once they
 * have switched it on. It serves both the first backup and the removal of an account, told apart
 * by a route parameter that is handed on to the quiz. useAccountKey supplies the phrase or a
 * failure, and a lost phrase changes the confirmation text, the footer and the next step. The
 * header is built outside the component, from the same route parameter.
 */
import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Pressable, StyleSheet, View } from 'react-native'
import { backupCompletedSelector } from 'src/account/selectors'
import { hideAlert } from 'src/alert/slice'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import BackupPhraseContainer, {
  BackupPhraseContainerMode,
  BackupPhraseType,
} from 'src/backup/BackupPhraseContainer'
import CancelConfirm from 'src/backup/CancelConfirm'
import PhraseUnavailable from 'src/backup/PhraseUnavailable'
import { phraseProven } from 'src/backup/phraseProof'
import { useAccountKey } from 'src/backup/useAccountKey'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Switch from 'src/components/Switch'
import Text from 'src/components/Text'
import { translator } from 'src/i18n/translator'
import CancelButton from 'src/navigator/headers/CancelButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigate, pushToStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.BackupPhrase>

/** Shows the recovery phrase until the user says that they have written it down. */
export default function BackupPhrase({ route }: Props) {
  // A missing parameter means an ordinary backup.
  const isAccountRemoval = route.params?.isAccountRemoval ?? false
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const backupCompleted = useSelector(backupCompletedSelector)
  const { phrase, failure, tryAgain } = useAccountKey('BackupPhrase')
  // Kept in this component only, so the confirmation has to be given again whenever the screen is
  // mounted anew.
  const [isSaved, setIsSaved] = useState(false)
  // Other failures may pass with another try. This one counts as final, and so unlocks the
  // confirmation although there is no phrase.
  const isLost = failure === 'lost'
  const confirmation = t(isLost ? 'phraseLost.confirmation' : 'savedConfirmation')

  // Does nothing on mount. The cleanup takes down an alert that still shows when the user leaves
  // the screen.
  useEffect(
    () => () => {
      dispatch(hideAlert())
    },
    [dispatch]
  )

  // The lost case is reached from an account removal only, because the footer with its button is
  // hidden for a lost phrase otherwise. It skips the quiz, which would have no words to ask for,
  // and goes straight to the removal prompt.
  const goOn = () => {
    if (isLost) {
      phraseProven() // nothing is left to prove
      navigate(Screens.SecuritySubmenu, { promptConfirmRemovalModal: true })
      return
    }
    AppAnalytics.track(OnboardingEvents.backup_continue)
    // Hands the purpose on, so that the steps after this one can still tell a removal from a
    // backup.
    navigate(Screens.BackupQuiz, { isAccountRemoval })
  }

  // The footer shows for every account removal, and else only while the backup is outstanding and
  // the phrase exists. With a completed backup and no removal, the screen is just for reading. The
  // switch stays disabled until there is a phrase or it is known to be lost, so nobody can confirm
  // words that haven't appeared. The label toggles the switch too, but is hidden from screen
  // readers and keyboard focus, as the switch already carries the same text.
  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={
        (isAccountRemoval || (!backupCompleted && !isLost)) && (
          <>
            <View style={styles.confirmation}>
              <Switch
                value={isSaved}
                onValueChange={setIsSaved}
                disabled={!phrase && !isLost}
                accessibilityLabel={confirmation}
                testID="backupKeySavedSwitch"
              />
              <Pressable
                onPress={() => setIsSaved(!isSaved)}
                disabled={!phrase && !isLost}
                style={styles.confirmationLabel}
                hitSlop={labelHitSlop}
                accessible={false}
                tabIndex={-1}
              >
                <Text style={styles.text}>{confirmation}</Text>
              </Pressable>
            </View>
            <Button
              text={t('continue')}
              size={BtnSizes.FULL}
              type={BtnTypes.SECONDARY}
              disabled={!isSaved}
              onPress={goOn}
              testID="backupKeyContinue"
            />
          </>
        )
      }
    >
      {failure ? (
        <PhraseUnavailable failure={failure} onTryAgain={tryAgain} />
      ) : (
        <BackupPhraseContainer
          value={phrase}
          mode={BackupPhraseContainerMode.READONLY}
          type={BackupPhraseType.BACKUP_KEY}
        />
      )}
      {!isLost && <Text style={[styles.text, styles.warning]}>{t('backupKeyWarning')}</Text>}
    </ScreenLayout>
  )
}

function onMoreInfoPressed() {
  AppAnalytics.track(OnboardingEvents.backup_more_info)
  pushToStack(Screens.AccountKeyEducation)
}

/**
 * A function of the route, since the left button depends on the parameter. It runs outside the
 * component and can't use hooks, which is why the title comes from translator and not from
 * useTranslation.
 */
export const navOptionsForBackupPhrase = ({
  route,
}: Pick<Props, 'route'>): NativeStackNavigationOptions => ({
  ...emptyHeader,
  headerLeft: () => (route.params?.isAccountRemoval ? <CancelButton /> : <CancelConfirm />),
  headerRight: () => (
    <TopBarTextButton title={translator.t('moreInfo')} onPress={onMoreInfoPressed} />
  ),
})
BackupPhrase.navigationOptions = navOptionsForBackupPhrase

/**
 * Widens the touch area of the label upwards and downwards only: a line of text 20 high reacts
 * over 20 + 12 + 12 = 44. The sides stay as they are, so it doesn't reach over the switch beside
 * it.
 */
const labelHitSlop = { top: 12, bottom: 12 }

const styles = StyleSheet.create({
  content: { paddingHorizontal: Spacing.Thick24, paddingTop: Spacing.Thick24 },
  text: typeScale.bodyMedium,
  warning: { marginTop: Spacing.Regular16 },
  confirmation: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Small12 },
  confirmationLabel: { flex: 1 },
})
