import { useIsFocused } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import { depositErrorDismissed } from 'src/jumpstart/slice'
import { useDispatch } from 'src/store/hooks'

/** Says that the deposit failed, on whichever of the link's screens is in front. */
export default function DepositErrorToast({ isShown }: { isShown: boolean }) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isFocused = useIsFocused()
  return (
    <Toast
      showToast={isFocused && isShown}
      variant={NotificationVariant.Error}
      title={t('jumpstartSendConfirmationScreen.sendError.title')}
      description={t('jumpstartSendConfirmationScreen.sendError.description')}
      ctaLabel={t('jumpstartSendConfirmationScreen.sendError.ctaLabel')}
      onPressCta={() => dispatch(depositErrorDismissed())}
    />
  )
}
