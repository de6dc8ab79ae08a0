import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import Dialog from 'src/components/Dialog'
import Times from 'src/icons/Times'
import TopBarIconButton from 'src/navigator/headers/TopBarIconButton'
import { navigateBack, navigateHome, openScreens } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { useBackHandler } from 'src/utils/useBackHandler'

const steps: string[] = [Screens.JumpstartEnterAmount, Screens.JumpstartSendConfirmation]

/** The way out of the share screen. It asks first, as the back button does: the link is gone afterwards. */
export default function LeaveButton() {
  const { t } = useTranslation()
  const isFocused = useIsFocused()
  const [isAsking, setIsAsking] = useState(false)
  const hasChosenToLeave = useRef(false)
  // The steps that made the link are done with. Those of the next link, or whatever else lies below, are not.
  const isNewest = useSelector(({ jumpstart }) => jumpstart.depositStatus === 'success')
  const [leadsHome, setLeadsHome] = useState(true)

  const ask = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_share_close)
    const below = openScreens()
      .filter(({ isSheet }) => !isSheet)
      .at(-2)
    setLeadsHome(isNewest && !!below && steps.includes(below.name))
    setIsAsking(true)
  }
  const stay = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_share_dismiss_close)
    setIsAsking(false)
  }
  const leave = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_share_confirm_close)
    hasChosenToLeave.current = true
    setIsAsking(false)
  }
  const handleHidden = () => {
    if (hasChosenToLeave.current) (leadsHome ? navigateHome : navigateBack)()
  }
  useBackHandler(() => {
    if (isFocused && !isAsking) ask()
    return isFocused
  }, [isFocused, isAsking])

  return (
    <>
      <TopBarIconButton
        icon={<Times />}
        onPress={ask}
        accessibilityLabel={t('close')}
        testID="JumpstartShareLink/CloseButton"
      />
      <Dialog
        isVisible={isAsking}
        title={t('jumpstartShareLinkScreen.navigationWarning.title')}
        actionText={t('jumpstartShareLinkScreen.ctaShare')}
        actionPress={stay}
        secondaryActionText={t(
          leadsHome ? 'jumpstartShareLinkScreen.navigationWarning.ctaNavigate' : 'goBack'
        )}
        secondaryActionPress={leave}
        onDialogHide={handleHidden}
        testID="JumpstartShareLink/ConfirmNavigationDialog"
      >
        {t('jumpstartShareLinkScreen.navigationWarning.description')}
      </Dialog>
    </>
  )
}
