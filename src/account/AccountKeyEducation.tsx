import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import Education, { EducationTopic } from 'src/account/Education'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { accountKey1, accountKey2, accountKey3, accountKey4 } from 'src/images/Images'
import { slideFromBottom } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { ensurePincode } from 'src/pincode/authentication'
import { startStopwatch } from 'src/utils/stopwatch'

type Props = NativeStackScreenProps<StackParamList, Screens.AccountKeyEducation>

const GUIDE_TAKES_MS = 60_000

const images = [accountKey1, accountKey2, accountKey3, accountKey4]

/** What a recovery phrase is, before the user sees theirs. */
export default function AccountKeyEducation({ route }: Props) {
  const { t } = useTranslation()
  const { nextScreen, origin } = route.params ?? {}
  const [age] = useState(startStopwatch)

  useEffect(() => {
    AppAnalytics.track(OnboardingEvents.backup_education_start)
  }, [])

  const finish = async () => {
    AppAnalytics.track(OnboardingEvents.backup_education_complete)
    // Without parameters, so that one that lies below keeps its own.
    if (nextScreen) return navigate(nextScreen as Screens.BackupIntroduction)
    const isOnboarding = origin === 'cabOnboarding'
    // The PIN was given before the guide, and whoever went for a pen has left the phone lying.
    const isNearby = !isOnboarding && age() < GUIDE_TAKES_MS
    if (!isNearby && !(await ensurePincode(t('accountKey')))) return
    if (isOnboarding) navigate(Screens.OnboardingRecoveryPhrase, { origin })
    else navigate(Screens.BackupPhrase)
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
