import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import FocusableNotice from 'src/send/FocusableNotice'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'

/** Why a payment has to wait while something else that the wallet has sent is on its way. */
export default function TurnNotice() {
  const { t } = useTranslation()
  return (
    useSelector(isPayingSelector) && (
      <FocusableNotice
        variant={NotificationVariant.Info}
        description={t('anotherPaymentFirst')}
        testID="TurnNotice"
      />
    )
  )
}
