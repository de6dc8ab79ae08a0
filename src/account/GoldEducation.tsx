import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { setGoldEducationCompleted } from 'src/account/actions'
import Education, { EducationTopic } from 'src/account/Education'
import { celoEducationCompletedSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { celoEducation1, celoEducation2, celoEducation3, celoEducation4 } from 'src/images/Images'
import { slideFromBottom } from 'src/navigator/headers/presets'
import { navigateBack, navigateHome } from 'src/navigator/NavigationService'
import { useDispatch, useSelector } from 'src/store/hooks'

const images = [celoEducation1, celoEducation2, celoEducation3, celoEducation4]

/** What CELO is. */
export default function GoldEducation() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isCompleted = useSelector(celoEducationCompletedSelector)

  useEffect(() => {
    AppAnalytics.track(OnboardingEvents.celo_education_start)
  }, [])

  const finish = () => {
    AppAnalytics.track(OnboardingEvents.celo_education_complete)
    if (isCompleted) {
      navigateBack()
    } else {
      navigateHome()
      dispatch(setGoldEducationCompleted())
    }
  }

  return (
    <Education
      stepInfo={t('goldEducationSteps', { returnObjects: true }).map(({ title, text }, index) => ({
        image: images[index],
        topic: EducationTopic.celo,
        title,
        text,
      }))}
      buttonText={t('next')}
      finalButtonText={t('done')}
      onFinish={finish}
    />
  )
}

GoldEducation.navigationOptions = slideFromBottom
