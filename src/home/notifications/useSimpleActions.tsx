import { useTranslation } from 'react-i18next'
import { dismissGetVerified, dismissGoldEducation } from 'src/account/actions'
import {
  backupCompletedSelector,
  celoEducationCompletedSelector,
  cloudBackupCompletedSelector,
  isPhraseLostSelector,
} from 'src/account/selectors'
import { openUrl } from 'src/app/actions'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { ToggleableOnboardingFeatures } from 'src/buildFeatures'
import { ONBOARDING_FEATURES_ENABLED } from 'src/config'
import { dismissNotification } from 'src/home/actions'
import { button } from 'src/home/notifications/button'
import { getContentForCurrentLang } from 'src/home/notifications/getContentForCurrentLang'
import type { SimpleAction } from 'src/home/notifications/types'
import { getExtraNotifications } from 'src/home/selectors'
import { DEFAULT_PRIORITY, NotificationBannerCTATypes, NotificationType } from 'src/home/types'
import KeylessBackup from 'src/icons/KeylessBackup'
import GuideKeyIcon from 'src/images/GuideKeyIcon'
import { getVerified, learnCelo } from 'src/images/Images'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { ensurePincode } from 'src/pincode/authentication'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'

const { accept, decline, remote_notification_cta } = NotificationBannerCTATypes

const BACKUP_PRIORITY = 1000
const VERIFICATION_PRIORITY = 100
const CELO_EDUCATION_PRIORITY = 10

/** The app's own prompts and the cards of the realtime database. */
export function useSimpleActions(): SimpleAction[] {
  const backup = useBackupPrompt()
  const verification = useVerificationPrompt()
  const remote = useRemoteNotifications()
  const education = useCeloEducation()
  return [backup, verification, ...remote, education].filter((card) => card !== null)
}

const prompt = (type: NotificationType) => ({ id: type, type })

function openAfterPin(
  screen: Screens.WalletSecurityPrimer | Screens.BackupIntroduction,
  tag: string
) {
  ensurePincode().then(
    (isCorrect) => isCorrect && navigate(screen),
    (error) => Logger.error(`NotificationBox@${tag}`, 'PIN ensure error', error)
  )
}

function useBackupPrompt(): SimpleAction | null {
  const { t } = useTranslation()
  const hasPhrase = useSelector(backupCompletedSelector)
  const hasCloudBackup = useSelector(cloudBackupCompletedSelector)
  const isPhraseLost = useSelector(isPhraseLostSelector)
  if (hasPhrase || hasCloudBackup) return null

  if (!isPhraseLost && ONBOARDING_FEATURES_ENABLED[ToggleableOnboardingFeatures.CloudBackupSetup]) {
    const card = prompt(NotificationType.keyless_backup_prompt)
    const open = () => openAfterPin(Screens.WalletSecurityPrimer, 'keylessBackupNotification')
    return {
      ...card,
      text: t('keylessBackupNotification'),
      icon: <KeylessBackup />,
      priority: BACKUP_PRIORITY,
      testID: 'KeylessBackupNotification',
      callToActions: [button(card, accept, t('keylessBackupCTA'), open)],
    }
  }
  const card = prompt(NotificationType.backup_prompt)
  const open = () => openAfterPin(Screens.BackupIntroduction, 'backupNotification')
  return {
    ...card,
    text: t(isPhraseLost ? 'phraseLost.notification' : 'backupKeyNotification2'),
    icon: <GuideKeyIcon width={92} height={86} />,
    priority: BACKUP_PRIORITY,
    testID: 'BackupKeyNotification',
    callToActions: [button(card, accept, t(isPhraseLost ? 'learnMore' : 'backupKeyCTA'), open)],
  }
}

function useVerificationPrompt(): SimpleAction | null {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isDismissed = useSelector((state) => state.account.dismissedGetVerified)
  const isVerified = useSelector(phoneNumberVerifiedSelector)
  if (isDismissed || isVerified) return null

  const card = prompt(NotificationType.verification_prompt)
  return {
    ...card,
    text: t('notification.body'),
    icon: getVerified,
    priority: VERIFICATION_PRIORITY,
    callToActions: [
      button(card, accept, t('notification.cta'), () => navigate(Screens.VerificationStartScreen)),
      button(card, decline, t('dismiss'), () => dispatch(dismissGetVerified())),
    ],
  }
}

function useRemoteNotifications(): SimpleAction[] {
  const { language } = useTranslation().i18n
  const dispatch = useDispatch()
  return Object.entries(useSelector(getExtraNotifications)).flatMap(([id, notification]) => {
    const { content, iconUrl, priority, showOnHomeScreen, ctaUri, openExternal } = notification
    const texts = getContentForCurrentLang(content, language)
    if (!texts) return []
    const card = { id, type: NotificationType.remote_notification }
    return {
      ...card,
      text: texts.body,
      icon: iconUrl ? { uri: iconUrl } : undefined,
      priority: priority ?? DEFAULT_PRIORITY,
      showOnHomeScreen,
      callToActions: [
        button(card, remote_notification_cta, texts.cta, () =>
          dispatch(openUrl(ctaUri, openExternal, true))
        ),
        button(card, decline, texts.dismiss, () => dispatch(dismissNotification(id))),
      ],
    }
  })
}

function useCeloEducation(): SimpleAction | null {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isDismissed = useSelector((state) => state.account.dismissedGoldEducation)
  const isCompleted = useSelector(celoEducationCompletedSelector)
  if (isDismissed || isCompleted) return null

  const card = prompt(NotificationType.celo_asset_education)
  return {
    ...card,
    text: t('whatIsGold'),
    icon: learnCelo,
    priority: CELO_EDUCATION_PRIORITY,
    callToActions: [
      button(card, accept, t('learnMore'), () => navigate(Screens.GoldEducation)),
      button(card, decline, t('dismiss'), () => dispatch(dismissGoldEducation())),
    ],
  }
}
