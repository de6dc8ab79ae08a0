/*
 * Shows the claim of a link as one of two toasts, for loading or for failure. The status from the
 * parent decides which one is out, and presses are tracked and dispatched to the store, so no
 * toast hides itself by local state. The only state kept here is the last failure, for the words
 * of the error toast.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { isPinPadShownSelector } from 'src/app/selectors'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import GreenLoadingSpinner from 'src/icons/GreenLoadingSpinner'
import { jumpstartClaimErrorDismissed, jumpstartClaimLoadingDismissed } from 'src/jumpstart/slice'
import type { JumpstartClaimStatus } from 'src/jumpstart/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useDispatch, useSelector } from 'src/store/hooks'

export default function ClaimToasts({ status }: { status: JumpstartClaimStatus }) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  // Holds back both toasts while the PIN pad shows. The status isn't touched, so a toast comes out
  // afterwards if its status still applies.
  const isPinPadShown = useSelector(isPinPadShownSelector)
  const hasFailed = status === 'error' || status === 'errorAlreadyClaimed'
  // The toast keeps its words while it slides out.
  const [failure, setFailure] = useState(status)
  // Setting state while rendering makes React render again at once, before the old words can show.
  // The comparison ends this after one round. When the status goes from "errorAlreadyClaimed" to
  // "idle", hasFailed is false and the failure stays as it was.
  if (hasFailed && status !== failure) setFailure(status)
  // Reads the kept failure and not the status, or the words would change as soon as the error is
  // dismissed.
  const isAlreadyClaimed = failure === 'errorAlreadyClaimed'

  const dismissLoading = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_loading_dismissed)
    dispatch(jumpstartClaimLoadingDismissed())
  }
  // Counts as dismissing the error too, so the toast needn't be closed separately after the visit
  // to support.
  const contactSupport = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_error_contact_support)
    navigate(Screens.SupportContact)
    dispatch(jumpstartClaimErrorDismissed())
  }
  const dismissError = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_error_dismissed)
    dispatch(jumpstartClaimErrorDismissed())
  }

  // A link that was already claimed gets no button for support, only the one to dismiss. Any other
  // failure offers both.
  return (
    <>
      <Toast
        showToast={status === 'loading' && !isPinPadShown}
        variant={NotificationVariant.Info}
        title={t('jumpstartStatus.loading.title')}
        description={t('jumpstartStatus.loading.description')}
        customIcon={<GreenLoadingSpinner height={24} />}
        swipeable
        onDismiss={dismissLoading}
      />
      <Toast
        showToast={hasFailed && !isPinPadShown}
        variant={NotificationVariant.Error}
        title={t('jumpstartStatus.error.title')}
        description={
          isAlreadyClaimed
            ? t('jumpstartStatus.error.alreadyClaimedDescription')
            : t('jumpstartStatus.error.description')
        }
        ctaLabel={isAlreadyClaimed ? undefined : t('jumpstartStatus.error.contactSupport')}
        onPressCta={contactSupport}
        ctaLabel2={t('jumpstartStatus.error.dismiss')}
        onPressCta2={dismissError}
      />
    </>
  )
}
