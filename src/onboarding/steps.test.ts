/*
 * Checks the order of the onboarding steps in two ways: by walking from the PIN to the end with a
 * navigator that records, and by asking for the number of a step. Both tables name only the flags
 * that differ from one common set. A walk is compared as a single string, so a changed order or an
 * extra action fails too.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { Screens } from 'src/navigator/Screens'
import { _getStepInfo, getOnboardingStepValues, type OnboardingProps } from 'src/onboarding/steps'
import { BiometryType } from 'src/platform/BiometryType'
import 'testing/store'

const everything: OnboardingProps = {
  recoveringFromStoreWipe: false,
  choseToRestoreAccount: false,
  supportedBiometryType: BiometryType.FaceID,
  skipVerification: false,
  numberAlreadyVerifiedCentrally: false,
  showCloudAccountBackupRestore: true,
  showCloudAccountBackupSetup: true,
  skipProtectWallet: false,
}
const withoutKeyless = { showCloudAccountBackupSetup: false, showCloudAccountBackupRestore: false }

/** Everything that happens from the PIN to the end, in its order. */
function walk(props: OnboardingProps) {
  const way: string[] = []
  let current: Screens | null = Screens.PincodeSet
  // Keeps the part after the slash: 'ONBOARDING/UPDATE_STATSIG_AND_NAVIGATE' would be recorded as
  // UPDATE_STATSIG_AND_NAVIGATE.
  const dispatch = ({ type }: UnknownAction) => way.push(type.split('/')[1]!)
  while (current) {
    way.push(current)
    // The screen is copied and current emptied before the step runs. Only navigate fills it again,
    // so finishing ends the loop.
    const step: Screens = current
    current = null
    _getStepInfo({
      firstScreenInStep: step,
      navigator: {
        navigate: (screen) => {
          current = screen
        },
        // Recorded only, since the step that goes back navigates on right afterwards.
        popToScreen: (screen) => way.push(`back to ${screen}`),
        finishOnboarding: (screen) => way.push(screen),
      },
      dispatch,
      props,
    }).next()
  }
  return way.join(' ')
}

test.each<[string, Partial<OnboardingProps>, string]>([
  [
    'a new wallet with all features',
    {},
    'PincodeSet EnableBiometry INITIALIZE_ACCOUNT SignInWithEmail VerificationStartScreen ChooseYourAdventure',
  ],
  [
    'a new wallet without keyless backup and biometry',
    { ...withoutKeyless, supportedBiometryType: null, skipVerification: true },
    'PincodeSet INITIALIZE_ACCOUNT ProtectWallet SET_SEEN_VERIFICATION_NUX ChooseYourAdventure',
  ],
  [
    'a new wallet of a build without any feature',
    {
      ...withoutKeyless,
      supportedBiometryType: null,
      skipVerification: true,
      skipProtectWallet: true,
    },
    'PincodeSet INITIALIZE_ACCOUNT SET_SEEN_VERIFICATION_NUX ChooseYourAdventure',
  ],
  [
    'a restored wallet with all features',
    { choseToRestoreAccount: true },
    'PincodeSet EnableBiometry ImportSelect LinkPhoneNumber ChooseYourAdventure',
  ],
  [
    'a restored wallet that brings its phone number',
    {
      ...withoutKeyless,
      choseToRestoreAccount: true,
      supportedBiometryType: null,
      numberAlreadyVerifiedCentrally: true,
    },
    'PincodeSet back to Welcome ImportWallet SET_SEEN_VERIFICATION_NUX ChooseYourAdventure',
  ],
])('%s', (_, props, way) => {
  expect(walk({ ...everything, ...props })).toBe(way)
})

// With all features the way is PincodeSet, EnableBiometry, SignInWithEmail,
// VerificationStartScreen, hence 2 of 4 for EnableBiometry. Without keyless backup, ProtectWallet
// or ImportWallet takes the third place.
test.each<[Screens, Partial<OnboardingProps>, number, number]>([
  [Screens.EnableBiometry, {}, 2, 4],
  [Screens.ProtectWallet, {}, 4, 4], // not on this way
  [Screens.ProtectWallet, withoutKeyless, 3, 4],
  [Screens.ImportWallet, { ...withoutKeyless, choseToRestoreAccount: true }, 3, 4],
])('%s with %p is step %i of %i', (screen, props, step, totalSteps) => {
  expect(getOnboardingStepValues(screen, { ...everything, ...props })).toEqual({ step, totalSteps })
})
