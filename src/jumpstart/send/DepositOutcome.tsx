import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import type { LinkParams } from 'src/jumpstart/routes'
import { depositErrorDismissed } from 'src/jumpstart/slice'
import type { JumpstartTransactionStatus } from 'src/jumpstart/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useDispatch } from 'src/store/hooks'

type Props = LinkParams & { status: JumpstartTransactionStatus }

/** Hands out the link once its deposit is mined, or says that it failed, on whichever screen is in front. */
export default function DepositOutcome({ status, tokenId, sendAmount, link }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isFocused = useIsFocused()
  const mayShare = isFocused && status === 'success'
  useEffect(() => {
    if (mayShare) navigate(Screens.JumpstartShareLink, { tokenId, sendAmount, link })
  }, [mayShare, tokenId, sendAmount, link])

  return (
    <Toast
      showToast={isFocused && status === 'error'}
      variant={NotificationVariant.Error}
      title={t('jumpstartSendConfirmationScreen.sendError.title')}
      description={t('jumpstartSendConfirmationScreen.sendError.description')}
      ctaLabel={t('jumpstartSendConfirmationScreen.sendError.ctaLabel')}
      onPressCta={() => dispatch(depositErrorDismissed())}
    />
  )
}
