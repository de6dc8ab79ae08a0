import { useTranslation } from 'react-i18next'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import type { Screens } from 'src/navigator/Screens'
import { getOnboardingStepValues, onboardingPropsSelector } from 'src/onboarding/steps'
import { useSelector } from 'src/store/hooks'

interface Props {
  title: string
  /** The screen that opens the step. */
  step: Screens
}

/** A title above the step's place in the onboarding. */
export default function OnboardingHeaderTitle({ title, step }: Props) {
  const { t } = useTranslation()
  const onboardingProps = useSelector(onboardingPropsSelector)
  return (
    <HeaderTitleWithSubtitle
      title={title}
      subTitle={t('registrationSteps', { ...getOnboardingStepValues(step, onboardingProps) })}
    />
  )
}
