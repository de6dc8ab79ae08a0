import { PincodeType, RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { MultichainBetaStatus } from 'src/app/types'
import { ToggleableOnboardingFeatures } from 'src/buildFeatures'
import { ONBOARDING_FEATURES_ENABLED } from 'src/config'
import { Screens } from 'src/navigator/Screens'
import { experiments } from 'src/platform/experiments'
import { getInitialRoute } from 'src/root/initialRoute'

type State = Parameters<typeof getInitialRoute>[0]

const finished: State = {
  language: 'en-US',
  acceptedTerms: true,
  pincodeType: PincodeType.CustomPin,
  account: '0x1',
  choseToRestoreAccount: false,
  recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus.Completed,
  hasSeenVerificationNux: true,
  backupCompleted: false,
  cloudBackupCompleted: false,
  hasSkippedCloudBackup: false,
  multichainBetaStatus: MultichainBetaStatus.OptedIn,
}
const inProgress = RecoveryPhraseInOnboardingStatus.InProgress
const withoutBackup: Partial<State> = {
  recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus.NotStarted,
  hasSeenVerificationNux: false,
}

// Each case also leaves undone what later rules ask for, so the order of the rules counts.
test.each<[Screens, Partial<State>, '' | 'betaGate' | 'cloudBackup']>([
  [Screens.Language, { language: null, acceptedTerms: false, account: null }, ''],
  [Screens.Welcome, { acceptedTerms: false, account: null, choseToRestoreAccount: true }, ''],
  [Screens.Welcome, { pincodeType: PincodeType.Unset, hasSeenVerificationNux: false }, ''],
  [Screens.ImportWallet, { account: null, choseToRestoreAccount: true }, ''],
  [Screens.ImportSelect, { account: null, choseToRestoreAccount: true }, 'cloudBackup'],
  [Screens.Welcome, { account: null, recoveryPhraseInOnboardingStatus: inProgress }, ''],
  [
    Screens.ProtectWallet,
    { recoveryPhraseInOnboardingStatus: inProgress, hasSeenVerificationNux: false },
    '',
  ],
  [
    Screens.VerificationStartScreen,
    { hasSeenVerificationNux: false, multichainBetaStatus: MultichainBetaStatus.NotSeen },
    'betaGate',
  ],
  [Screens.SignInWithEmail, withoutBackup, 'cloudBackup'],
  [Screens.VerificationStartScreen, withoutBackup, ''],
  [Screens.VerificationStartScreen, { ...withoutBackup, backupCompleted: true }, 'cloudBackup'],
  [
    Screens.VerificationStartScreen,
    { ...withoutBackup, cloudBackupCompleted: true },
    'cloudBackup',
  ],
  [
    Screens.VerificationStartScreen,
    { ...withoutBackup, hasSkippedCloudBackup: true },
    'cloudBackup',
  ],
  [
    Screens.VerificationStartScreen,
    { ...withoutBackup, choseToRestoreAccount: true },
    'cloudBackup',
  ],
  [Screens.VerificationStartScreen, { hasSeenVerificationNux: false }, 'cloudBackup'],
  [Screens.TabNavigator, { ...withoutBackup, hasSeenVerificationNux: true }, 'cloudBackup'],
  [Screens.MultichainBeta, { multichainBetaStatus: MultichainBetaStatus.NotSeen }, 'betaGate'],
  [Screens.TabNavigator, { multichainBetaStatus: MultichainBetaStatus.NotSeen }, ''],
  [Screens.TabNavigator, {}, 'betaGate'],
])('%s comes first for %j %s', (expected, state, setting) => {
  experiments.overrideGate('show_multichain_beta_screen', setting === 'betaGate')
  for (const feature of ['CloudBackupSetup', 'CloudBackupInOnboarding'] as const) {
    ONBOARDING_FEATURES_ENABLED[ToggleableOnboardingFeatures[feature]] = setting === 'cloudBackup'
  }
  expect(getInitialRoute({ ...finished, ...state })).toBe(expected)
})
