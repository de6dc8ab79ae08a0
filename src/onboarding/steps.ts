/*
 * Works out which screen follows an onboarding step from a set of flags, which a selector gathers
 * from the store and the features of the build. The rules don't navigate themselves but call a
 * navigator and a dispatch that they are given. Moving on passes the real ones; counting the steps
 * passes ones that merely note the next screen. The number shown to the user thus follows the same
 * rules as the moves, and a new step needs its case in the one switch for both.
 */
import { createSelector, type UnknownAction } from '@reduxjs/toolkit'
import { initializeAccount } from 'src/account/actions'
import {
  choseToRestoreAccountSelector,
  recoveringFromStoreWipeSelector,
} from 'src/account/selectors'
import { phoneNumberVerifiedSelector, supportedBiometryTypeSelector } from 'src/app/selectors'
import { ToggleableOnboardingFeatures } from 'src/buildFeatures'
import { ONBOARDING_FEATURES_ENABLED } from 'src/config'
import { setHasSeenVerificationNux } from 'src/identity/actions'
import { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import * as NavigationService from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { type EndOfOnboardingScreen, updateStatsigAndNavigate } from 'src/onboarding/actions'
import type { BiometryType } from 'src/platform/BiometryType'
import { dispatch } from 'src/store/currentStore'

/** Onboarding is a chain of steps, each named after the screen that opens it. This file knows which follows which. */

export const END_OF_ONBOARDING_SCREENS: Screens[] = [Screens.TabHome, Screens.ChooseYourAdventure]

/** What the order of the steps depends on. */
export interface OnboardingProps {
  recoveringFromStoreWipe: boolean
  choseToRestoreAccount: boolean
  /** Null also when this build doesn't offer biometry. */
  supportedBiometryType: BiometryType | null
  skipVerification: boolean
  numberAlreadyVerifiedCentrally: boolean
  /**
   * Sends a restore to ImportSelect instead of ImportWallet.
   */
  showCloudAccountBackupRestore: boolean
  /**
   * Sends a new wallet to SignInWithEmail and takes precedence over ProtectWallet.
   */
  showCloudAccountBackupSetup: boolean
  /**
   * Matters only when showCloudAccountBackupSetup is off, as ProtectWallet isn't reached
   * otherwise.
   */
  skipProtectWallet: boolean
}

/** Where the user is in the onboarding; the first step is 1. */
export interface OnboardingStepValues {
  step: number
  totalSteps: number
}

/** The ways in which a step moves on. */
interface StepNavigator {
  /**
   * The type parameter ties the params to the screen, so a call with those of another screen
   * doesn't compile.
   */
  navigate: <Name extends Screens>(screen: Name, params?: StackParamList[Name]) => void
  popToScreen: (screen: Screens) => void
  finishOnboarding: (screen: EndOfOnboardingScreen) => void
}

type Dispatch = (action: UnknownAction) => unknown

const isOn = (feature: ToggleableOnboardingFeatures) => ONBOARDING_FEATURES_ENABLED[feature]

/**
 * Memoized: the same object comes back until one of the four store values changes. The skip flags
 * are the negation of their features, so a feature that is off means its step is left out.
 */
export const onboardingPropsSelector = createSelector(
  recoveringFromStoreWipeSelector,
  choseToRestoreAccountSelector,
  supportedBiometryTypeSelector,
  phoneNumberVerifiedSelector,
  (
    recoveringFromStoreWipe,
    choseToRestoreAccount,
    supportedBiometryType,
    numberAlreadyVerifiedCentrally
  ): OnboardingProps => ({
    recoveringFromStoreWipe,
    choseToRestoreAccount,
    supportedBiometryType: isOn(ToggleableOnboardingFeatures.EnableBiometry)
      ? supportedBiometryType
      : null,
    skipVerification: !isOn(ToggleableOnboardingFeatures.PhoneVerification),
    numberAlreadyVerifiedCentrally,
    showCloudAccountBackupRestore: isOn(ToggleableOnboardingFeatures.CloudBackupRestore),
    showCloudAccountBackupSetup: isOn(ToggleableOnboardingFeatures.CloudBackupInOnboarding),
    skipProtectWallet: !isOn(ToggleableOnboardingFeatures.ProtectWallet),
  })
)

/**
 * Recovery starts at the import and so passes over PincodeSet and EnableBiometry, in the moves as
 * well as in the step count.
 */
export function firstOnboardingScreen({
  recoveringFromStoreWipe,
}: Pick<OnboardingProps, 'recoveringFromStoreWipe'>) {
  if (!recoveringFromStoreWipe) return Screens.PincodeSet
  return isOn(ToggleableOnboardingFeatures.CloudBackupSetup)
    ? Screens.ImportSelect
    : Screens.ImportWallet
}

/** Gives the function that leaves a step for the next one. */
export function _getStepInfo({
  firstScreenInStep,
  navigator: { navigate, popToScreen, finishOnboarding },
  dispatch,
  props,
}: {
  firstScreenInStep: Screens
  navigator: StepNavigator
  dispatch: Dispatch
  props: OnboardingProps
}): { next: () => void } {
  const openImport = () =>
    navigate(props.showCloudAccountBackupRestore ? Screens.ImportSelect : Screens.ImportWallet)

  // Shared by PincodeSet and EnableBiometry, because either can be the last step before the wallet
  // is made.
  const createWallet = () => {
    // The wallet is made in the background while the next screen shows.
    dispatch(initializeAccount())
    if (props.showCloudAccountBackupSetup) {
      navigate(Screens.SignInWithEmail, {
        keylessBackupFlow: KeylessBackupFlow.Setup,
        origin: KeylessBackupOrigin.Onboarding,
      })
    } else if (!props.skipProtectWallet) {
      navigate(Screens.ProtectWallet)
    } else {
      if (props.skipVerification) dispatch(setHasSeenVerificationNux(true))
      finishOnboarding(Screens.ChooseYourAdventure)
    }
  }

  // When no number is needed, verification is marked as seen before onboarding finishes, so the
  // flag is set without the user having met that screen.
  const verifyPhoneNumber = (isNeeded: boolean, screen: Screens) => {
    if (isNeeded) {
      navigate(screen)
    } else {
      dispatch(setHasSeenVerificationNux(true))
      finishOnboarding(Screens.ChooseYourAdventure)
    }
  }
  // Used after an import or an email sign-in. ProtectWallet looks at skipVerification alone.
  const isNumberUnknown = !props.skipVerification && !props.numberAlreadyVerifiedCentrally

  switch (firstScreenInStep) {
    case Screens.PincodeSet:
      return {
        next: () => {
          // Biometry comes first for new and restored wallets alike; EnableBiometry then makes the
          // same choice between import and creation.
          if (props.supportedBiometryType !== null) {
            navigate(Screens.EnableBiometry)
          } else if (props.choseToRestoreAccount) {
            // Goes back before opening the import, so that Welcome and not the PIN lies behind it.
            // In the other order the import screen would be left again.
            popToScreen(Screens.Welcome)
            openImport()
          } else {
            createWallet()
          }
        },
      }
    case Screens.EnableBiometry:
      return { next: () => (props.choseToRestoreAccount ? openImport() : createWallet()) }
    case Screens.ImportSelect:
      return { next: () => verifyPhoneNumber(isNumberUnknown, Screens.LinkPhoneNumber) }
    case Screens.SignInWithEmail:
    case Screens.ImportWallet:
      return { next: () => verifyPhoneNumber(isNumberUnknown, Screens.VerificationStartScreen) }
    case Screens.ProtectWallet:
      return {
        next: () => verifyPhoneNumber(!props.skipVerification, Screens.VerificationStartScreen),
      }
    case Screens.LinkPhoneNumber:
    case Screens.VerificationStartScreen:
      return { next: () => finishOnboarding(Screens.ChooseYourAdventure) }
    default:
      // Reached by a screen that opens no step, such as Welcome or RegulatoryTerms, and by the end
      // screens, which have no next.
      throw new Error(
        `No step info found for ${firstScreenInStep}. this step needs to be handled in _getStepInfo`
      )
  }
}

/** Moves on from the step that the screen opened. */
export function goToNextOnboardingScreen({
  firstScreenInCurrentStep,
  onboardingProps,
}: {
  firstScreenInCurrentStep: Screens
  onboardingProps: OnboardingProps
}) {
  _getStepInfo({
    firstScreenInStep: firstScreenInCurrentStep,
    navigator: {
      navigate: NavigationService.navigate as StepNavigator['navigate'],
      popToScreen: NavigationService.popToScreen,
      // Finishing dispatches an action instead of navigating, because the wallet may still be in
      // the making.
      finishOnboarding: (screen) => dispatch(updateStatsigAndNavigate(screen)),
    },
    dispatch,
    props: onboardingProps,
  }).next()
}

/** The place of a step's screen among all that the user will see, found by walking the whole way. */
export function getOnboardingStepValues(
  screen: Screens,
  onboardingProps: OnboardingProps
): OnboardingStepValues {
  const path: Screens[] = []
  let current: Screens = firstOnboardingScreen(onboardingProps)
  // Serves both navigate and finishOnboarding, so the end screen lands in current too and stops
  // the loop.
  const goTo = (next: Screens) => {
    current = next
  }
  // Ends only because every step calls goTo. A case that did neither navigate nor finish would
  // repeat the same screen forever.
  while (!END_OF_ONBOARDING_SCREENS.includes(current)) {
    path.push(current)
    _getStepInfo({
      firstScreenInStep: current,
      navigator: { navigate: goTo, popToScreen: () => {}, finishOnboarding: goTo },
      // Actions are dropped, as counting the steps must not create a wallet or set flags.
      dispatch: () => {},
      props: onboardingProps,
    }).next()
  }
  // A recovery through ImportSelect and LinkPhoneNumber gives LinkPhoneNumber index 1, so step 2
  // of 2. A screen that isn't on the way gets the last number instead of 0.
  const place = path.indexOf(screen)
  return { step: place < 0 ? path.length : place + 1, totalSteps: path.length }
}
