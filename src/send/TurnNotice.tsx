import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import FocusableNotice from 'src/send/FocusableNotice'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'
import { leavingSelector } from 'src/transactions/underWay'

/**
 * Why a payment has to wait. What is on its way may be that very payment: its owner has gone back.
 * @param lacking the id of the token when there isn't enough of it
 */
export default function TurnNotice({ lacking }: { lacking?: string | false }) {
  const { t } = useTranslation()
  return (
    useSelector(
      (state) => isPayingSelector(state) || (!!lacking && !!leavingSelector(state)[lacking])
    ) && (
      <FocusableNotice
        variant={NotificationVariant.Info}
        description={t('anotherPaymentFirst')}
        testID="TurnNotice"
      />
    )
  )
}
