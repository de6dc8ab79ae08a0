import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import FocusableNotice from 'src/send/FocusableNotice'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'

/** Why a payment has to wait. What is on its way may be that very payment: its owner has gone back. */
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
