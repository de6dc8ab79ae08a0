import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { recoveryPhraseInOnboardingCompleted } from 'src/account/actions'
import { recoveryPhraseInOnboardingStatusSelector } from 'src/account/selectors'
import { RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { copyText } from 'src/alert/copyText'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import BackupPhraseContainer, {
  BackupPhraseContainerMode,
  BackupPhraseType,
} from 'src/backup/BackupPhraseContainer'
import PhraseUnavailable from 'src/backup/PhraseUnavailable'
import { useAccountKey } from 'src/backup/useAccountKey'
import BottomSheetLegacy from 'src/components/BottomSheetLegacy'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Touchable from 'src/components/Touchable'
import CopyIcon from 'src/icons/CopyIcon'
import { nuxNavigationOptionsOnboarding } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import OnboardingHeaderTitle from 'src/onboarding/OnboardingHeaderTitle'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Shows a new user their recovery phrase. Nobody gets past it without having been able to read it, as long as it exists. */
export default function OnboardingRecoveryPhrase({
  navigation,
  route,
}: NativeStackScreenProps<StackParamList, Screens.OnboardingRecoveryPhrase>) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const onboardingProps = useSelector(onboardingPropsSelector)
  const status = useSelector(recoveryPhraseInOnboardingStatusSelector)
  const { phrase, failure, tryAgain } = useAccountKey('OnboardingRecoveryPhrase')
  const [isHelpOpen, setIsHelpOpen] = useState(false)
  // Shown in place of the keyless backup, this screen counts as that step.
  const step =
    route.params?.origin === 'cabOnboarding' ? Screens.SignInWithEmail : Screens.ProtectWallet

  useLayoutEffect(() => {
    const openHelp = () => {
      AppAnalytics.track(OnboardingEvents.protect_wallet_help)
      setIsHelpOpen(true)
    }
    navigation.setOptions({
      headerTitle: () => <OnboardingHeaderTitle title={t('protectWallet.title')} step={step} />,
      headerRight: () => (
        <TopBarTextButton title={t('help')} onPress={openHelp} testID="helpButton" />
      ),
    })
  }, [navigation, t, step])

  const closeHelp = () => {
    AppAnalytics.track(OnboardingEvents.protect_wallet_help_dismiss)
    setIsHelpOpen(false)
  }

  const copy = () => {
    if (!phrase) return
    AppAnalytics.track(OnboardingEvents.protect_wallet_copy_phrase)
    void copyText(phrase, t('recoveryPhrase.mnemonicCopied'))
  }

  const goOn = () => {
    AppAnalytics.track(OnboardingEvents.protect_wallet_complete)
    dispatch(recoveryPhraseInOnboardingCompleted())
    goToNextOnboardingScreen({ firstScreenInCurrentStep: Screens.ProtectWallet, onboardingProps })
  }

  return (
    <View style={styles.screen}>
      <ScreenLayout
        isUnderHeader
        contentStyle={styles.content}
        footer={
          <>
            <Touchable
              onPress={copy}
              disabled={!phrase}
              style={styles.copy}
              testID="protectWalletCopy"
            >
              <View>
                <CopyIcon />
              </View>
              <Text style={styles.copyText}>{t('recoveryPhrase.copy')}</Text>
            </Touchable>
            <Button
              text={t('recoveryPhrase.continue')}
              size={BtnSizes.FULL}
              disabled={!phrase && failure !== 'lost'}
              // The next screen may wait for the network.
              showLoading={status === RecoveryPhraseInOnboardingStatus.Completed}
              onPress={goOn}
              testID="protectWalletBottomSheetContinue"
            />
          </>
        }
      >
        <Text style={styles.title} accessibilityRole="header">
          {t('recoveryPhrase.titleV1_90')}
        </Text>
        {failure ? (
          <PhraseUnavailable failure={failure} onTryAgain={tryAgain} />
        ) : (
          // The keyboard's way to scroll to the words.
          <View tabIndex={0}>
            <BackupPhraseContainer
              value={phrase}
              mode={BackupPhraseContainerMode.READONLY}
              type={BackupPhraseType.BACKUP_KEY}
              includeHeader={false}
            />
          </View>
        )}
        <Text style={styles.text}>{t('recoveryPhrase.bodyV1_90')}</Text>
      </ScreenLayout>
      <BottomSheetLegacy
        isVisible={isHelpOpen}
        onBackgroundPress={closeHelp}
        testID="OnboardingRecoveryPhraseBottomSheet"
      >
        <Text style={styles.helpTitle} accessibilityRole="header">
          {t('recoveryPhrase.bottomSheet.title')}
        </Text>
        <Text style={styles.helpText}>{t('recoveryPhrase.bottomSheet.writeDownPhrase')}</Text>
        <Text style={styles.helpText}>{t('recoveryPhrase.bottomSheet.phraseLocation')}</Text>
        <TextButton
          onPress={closeHelp}
          containerStyle={styles.dismiss}
          testID="ProtectWalletBottomSheetContinue"
        >
          {t('dismiss')}
        </TextButton>
      </BottomSheetLegacy>
    </View>
  )
}

OnboardingRecoveryPhrase.navigationOptions = nuxNavigationOptionsOnboarding

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center', marginBottom: Spacing.Thick24 },
  text: { ...typeScale.bodySmall, textAlign: 'center', marginTop: Spacing.Regular16 },
  copy: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Smallest8,
    padding: Spacing.Small12,
  },
  copyText: { ...typeScale.labelSemiBoldMedium, color: Colors.accent, flexShrink: 1 },
  helpTitle: { ...typeScale.titleSmall, color: Colors.black },
  helpText: { ...typeScale.bodyMedium, color: Colors.black, marginTop: Spacing.Regular16 },
  dismiss: { alignSelf: 'center', marginTop: Spacing.Thick24 },
})
