import type { ReactNode } from 'react'
import type { KeylessBackupEvents } from 'src/analytics/Events'
import KeylessBackupCancelButton from 'src/keylessBackup/KeylessBackupCancelButton'
import { isOnboardingSetup, type Road } from 'src/keylessBackup/types'
import BackButton from 'src/navigator/headers/BackButton'
import CustomHeader from 'src/navigator/headers/CustomHeader'
import { Screens } from 'src/navigator/Screens'
import OnboardingHeaderTitle from 'src/onboarding/OnboardingHeaderTitle'

interface Props {
  road: Road
  /** Shown in the onboarding's set-up alone, all of which counts as one step. */
  title: string
  /** A back button in place of the one that cancels. */
  goesBack?: boolean
  backEvent: KeylessBackupEvents
  cancelEvent: KeylessBackupEvents
  right?: ReactNode
}

/** The header of the screens that ask for the two factors. */
export default function StepHeader({
  road,
  title,
  goesBack = isOnboardingSetup(road),
  backEvent,
  cancelEvent,
  right,
}: Props) {
  return (
    <CustomHeader
      left={
        goesBack ? (
          <BackButton eventName={backEvent} eventProperties={road} testID="BackButton" />
        ) : (
          <KeylessBackupCancelButton
            flow={road.keylessBackupFlow}
            origin={road.origin}
            eventName={cancelEvent}
          />
        )
      }
      title={
        isOnboardingSetup(road) && (
          <OnboardingHeaderTitle title={title} step={Screens.SignInWithEmail} />
        )
      }
      right={right}
    />
  )
}
