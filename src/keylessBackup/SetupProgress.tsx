import { useNavigation } from '@react-navigation/native'
import type { ParseKeys } from 'i18next'
import { useTranslation } from 'react-i18next'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { chooseRestoreAccount, cloudBackupSkipped } from 'src/account/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import GreenLoadingSpinner from 'src/icons/GreenLoadingSpinner'
import GreenLoadingSpinnerToCheck from 'src/icons/GreenLoadingSpinnerToCheck'
import RedLoadingSpinnerToInfo from 'src/icons/RedLoadingSpinnerToInfo'
import ProgressView, { UnexpectedStatus } from 'src/keylessBackup/ProgressView'
import { keylessBackupStatusSelector } from 'src/keylessBackup/selectors'
import { otherWalletChosen } from 'src/keylessBackup/slice'
import {
  KeylessBackupFlow,
  KeylessBackupOrigin,
  KeylessBackupStatus,
} from 'src/keylessBackup/types'
import {
  navigate,
  navigateHome,
  navigateHomeAndThenToScreen,
} from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import OnboardingHeaderTitle from 'src/onboarding/OnboardingHeaderTitle'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import { ensurePincode } from 'src/pincode/authentication'
import { useDispatch, useSelector } from 'src/store/hooks'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

interface Props {
  status: KeylessBackupStatus
  origin: KeylessBackupOrigin
}

const titles: Partial<Record<KeylessBackupStatus, ParseKeys>> = {
  [KeylessBackupStatus.InProgress]: 'keylessBackupStatus.setup.inProgress.title',
  [KeylessBackupStatus.Completed]: 'keylessBackupStatus.setup.completed.title',
  [KeylessBackupStatus.Failed]: 'keylessBackupStatus.setup.failed.title',
  [KeylessBackupStatus.OtherWallet]: 'keylessBackupStatus.setup.failed.title',
}

/** In the onboarding the title stands in the header. */
export function SetupTitle() {
  const { t } = useTranslation()
  const title = titles[useSelector(keylessBackupStatusSelector)]
  return title && <OnboardingHeaderTitle title={t(title)} step={Screens.SignInWithEmail} />
}

export default function SetupProgress({ status, origin }: Props) {
  const isOnboarding = origin === KeylessBackupOrigin.Onboarding
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const navigation = useNavigation()
  const insets = useSafeAreaInsets()
  const onboardingProps = useSelector(onboardingPropsSelector)

  const goOn = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_progress_completed_continue, { origin })
    if (!isOnboarding) return navigateHome()
    goToNextOnboardingScreen({ firstScreenInCurrentStep: Screens.SignInWithEmail, onboardingProps })
  }

  const savePhrase = async () => {
    AppAnalytics.track(KeylessBackupEvents.cab_progress_failed_manual, { origin })
    if (isOnboarding) return navigate(Screens.AccountKeyEducation, { origin: 'cabOnboarding' })
    try {
      if (await ensurePincode()) navigate(Screens.BackupIntroduction)
    } catch (error) {
      Logger.error('keylessBackup/KeylessBackupProgress', 'PIN ensure error', ensureError(error))
    }
  }

  const skip = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_progress_failed_skip_onboarding)
    dispatch(cloudBackupSkipped())
    navigate(Screens.ChooseYourAdventure)
  }

  const restoreOther = () => {
    dispatch(chooseRestoreAccount())
    dispatch(otherWalletChosen())
    navigation.setParams({ keylessBackupFlow: KeylessBackupFlow.Restore })
  }

  const postpone = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_progress_failed_later)
    // Who came from the home tab's card would find only this screen again behind the settings.
    const routes = navigation.getState()?.routes ?? []
    if (routes.some(({ name }) => name === Screens.SecuritySubmenu))
      navigate(Screens.SecuritySubmenu)
    else navigateHomeAndThenToScreen(Screens.SecuritySubmenu)
  }

  const titleKey = !isOnboarding && titles[status]
  const common = {
    title: titleKey ? t(titleKey) : undefined,
    bottomPadding: Math.max(0, 40 - insets.bottom),
  }

  switch (status) {
    case KeylessBackupStatus.InProgress:
      return <ProgressView {...common} picture={<GreenLoadingSpinner />} />
    case KeylessBackupStatus.Completed:
      return (
        <ProgressView
          {...common}
          picture={<GreenLoadingSpinnerToCheck />}
          body={t('keylessBackupStatus.setup.completed.body')}
          buttons={[
            { text: t('continue'), onPress: goOn, testID: 'KeylessBackupProgress/Continue' },
          ]}
        />
      )
    case KeylessBackupStatus.Failed:
    case KeylessBackupStatus.OtherWallet: {
      const isOther = status === KeylessBackupStatus.OtherWallet
      const body = isOther
        ? [t('keylessBackupStatus.setup.otherWallet.body')]
        : [t('keylessBackupStatus.setup.failed.body')]
      // By then this wallet may hold money.
      if (isOther && !isOnboarding)
        body.push(t('keylessBackupStatus.setup.otherWallet.howToRestore'))
      const restore = {
        text: t('restore'),
        onPress: restoreOther,
        testID: 'KeylessBackupProgress/RestoreOther',
      }
      const manual = { text: t('keylessBackupStatus.setup.failed.manual'), onPress: savePhrase }
      const inOnboarding = [
        ...(isOther ? [restore] : []),
        { ...manual, testID: 'KeylessBackupProgress/ManualOnboarding' },
        {
          text: t('keylessBackupStatus.setup.failed.skip'),
          onPress: skip,
          testID: 'KeylessBackupProgress/Skip',
        },
      ]
      const inSettings = [
        {
          text: t('keylessBackupStatus.setup.failed.later'),
          onPress: postpone,
          testID: 'KeylessBackupProgress/Later',
        },
        { ...manual, testID: 'KeylessBackupProgress/Manual' },
      ]
      return (
        <ProgressView
          {...common}
          picture={<RedLoadingSpinnerToInfo />}
          body={body.join('\n\n')}
          buttons={isOnboarding ? inOnboarding : inSettings}
        />
      )
    }
    default:
      return <UnexpectedStatus status={status} />
  }
}
