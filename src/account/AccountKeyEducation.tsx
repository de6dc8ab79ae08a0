import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import Education, { EducationTopic } from 'src/account/Education'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { accountKey1, accountKey2, accountKey3, accountKey4 } from 'src/images/Images'
import { slideFromBottom } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'

type Props = NativeStackScreenProps<StackParamList, Screens.AccountKeyEducation>

const images = [accountKey1, accountKey2, accountKey3, accountKey4]

/** What a recovery phrase is, before the user sees theirs. */
export default function AccountKeyEducation({ route }: Props) {
  const { t } = useTranslation()
  const { nextScreen, origin } = route.params ?? {}

  useEffect(() => {
    AppAnalytics.track(OnboardingEvents.backup_education_start)
  }, [])

  const finish = () => {
    AppAnalytics.track(OnboardingEvents.backup_education_complete)
    if (origin === 'cabOnboarding') {
      navigate(Screens.OnboardingRecoveryPhrase, { origin })
      return
    }
    if (nextScreen) {
      navigate(nextScreen as Screens.BackupIntroduction)
      return
    }
    navigate(Screens.BackupPhrase) // without parameters, so that one that lies below keeps its own
  }

  return (
    <Education
      stepInfo={t('guide', { returnObjects: true }).map(({ title, text }, index) => ({
        image: images[index],
        topic: EducationTopic.backup,
        title,
        text,
      }))}
      buttonText={t('next')}
      finalButtonText={t('completeEducation')}
      onFinish={finish}
    />
  )
}

AccountKeyEducation.navigationOptions = slideFromBottom
