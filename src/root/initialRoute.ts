import { PincodeType, RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { MultichainBetaStatus } from 'src/app/types'
import { ToggleableOnboardingFeatures } from 'src/buildFeatures'
import { ONBOARDING_FEATURES_ENABLED } from 'src/config'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { Screens } from 'src/navigator/Screens'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import type { StoreState } from 'src/store/StoreState'

/** What decides on the first screen. */
export const mapStateToProps = (state: StoreState) => ({
  choseToRestoreAccount: state.account.choseToRestoreAccount,
  language: currentLanguageSelector(state),
  acceptedTerms: state.account.acceptedTerms,
  pincodeType: state.account.pincodeType,
  account: state.web3.account,
  hasSeenVerificationNux: state.identity.hasSeenVerificationNux,
  backupCompleted: state.account.backupCompleted,
  cloudBackupCompleted: state.account.cloudBackupCompleted,
  hasSkippedCloudBackup: state.account.hasSkippedCloudBackup,
  recoveryPhraseInOnboardingStatus: state.account.recoveryPhraseInOnboardingStatus,
  multichainBetaStatus: state.app.multichainBetaStatus,
})

/**
 * Takes an unfinished user back to where the onboarding stopped, and everyone else to the tabs. The step of the backup
 * is done once there is one, by e-mail or by phrase, or it was skipped.
 */
export function getInitialRoute({
  choseToRestoreAccount,
  language,
  acceptedTerms,
  pincodeType,
  account,
  hasSeenVerificationNux,
  backupCompleted,
  cloudBackupCompleted,
  hasSkippedCloudBackup,
  recoveryPhraseInOnboardingStatus,
  multichainBetaStatus,
}: ReturnType<typeof mapStateToProps>) {
  if (!language) return Screens.Language
  if (!acceptedTerms || pincodeType === PincodeType.Unset) return Screens.Welcome
  if (!account) {
    if (!choseToRestoreAccount) return Screens.Welcome
    return ONBOARDING_FEATURES_ENABLED[ToggleableOnboardingFeatures.CloudBackupSetup]
      ? Screens.ImportSelect
      : Screens.ImportWallet
  }
  if (recoveryPhraseInOnboardingStatus === RecoveryPhraseInOnboardingStatus.InProgress) {
    return Screens.ProtectWallet
  }
  if (!hasSeenVerificationNux) {
    const isBackupSettled =
      choseToRestoreAccount ||
      backupCompleted ||
      cloudBackupCompleted ||
      hasSkippedCloudBackup ||
      recoveryPhraseInOnboardingStatus === RecoveryPhraseInOnboardingStatus.Completed
    return !isBackupSettled &&
      ONBOARDING_FEATURES_ENABLED[ToggleableOnboardingFeatures.CloudBackupInOnboarding]
      ? Screens.SignInWithEmail
      : Screens.VerificationStartScreen
  }
  if (
    multichainBetaStatus === MultichainBetaStatus.NotSeen &&
    getFeatureGate(StatsigFeatureGates.SHOW_MULTICHAIN_BETA_SCREEN)
  ) {
    return Screens.MultichainBeta
  }
  return Screens.TabNavigator
}
