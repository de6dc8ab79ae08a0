import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import type { ParseKeys } from 'i18next'
import { translator } from 'src/i18n/translator'
import type { LeaveEvent } from 'src/keylessBackup/events'
import KeylessBackupCancelButton from 'src/keylessBackup/KeylessBackupCancelButton'
import { isOnboardingSetup, type Road } from 'src/keylessBackup/types'
import BackButton from 'src/navigator/headers/BackButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { Screens } from 'src/navigator/Screens'
import OnboardingHeaderTitle from 'src/onboarding/OnboardingHeaderTitle'

interface Options {
  /** Shown in the onboarding's set-up alone, all of which counts as one step. */
  title: ParseKeys
  /** A back button in place of the one that cancels. */
  goesBack?: boolean
  backEvent: LeaveEvent
  cancelEvent: LeaveEvent
}

/** The header of the screens that ask for the two factors. */
export function stepHeader(
  { keylessBackupFlow, origin }: Road,
  { title, goesBack, backEvent, cancelEvent }: Options
): NativeStackNavigationOptions {
  const road = { keylessBackupFlow, origin } // without the phone number, which stays out of the events
  return {
    ...emptyHeader,
    headerLeft: ({ canGoBack }) =>
      (goesBack ?? isOnboardingSetup(road)) ? (
        canGoBack && <BackButton eventName={backEvent} eventProperties={road} testID="BackButton" />
      ) : (
        <KeylessBackupCancelButton
          flow={keylessBackupFlow}
          origin={origin}
          eventName={cancelEvent}
        />
      ),
    headerTitle: () =>
      isOnboardingSetup(road) && (
        <OnboardingHeaderTitle title={translator.t(title)} step={Screens.SignInWithEmail} />
      ),
  }
}
