import { useTranslation } from 'react-i18next'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'
import { useHasLasted } from 'src/utils/useHasLasted'

/** ms. Most payments are through by then, and need no words. */
const SLOW_AFTER = 2000

/** Why the button of a review waits: one payment runs at a time, this one or another. */
export default function TurnNotice() {
  const { t } = useTranslation()
  const isWaiting = useHasLasted(useSelector(isPayingSelector), SLOW_AFTER)
  return (
    isWaiting && (
      <InLineNotification
        variant={NotificationVariant.Info}
        description={t('fiatConnectStatusScreen.stillProcessing')}
        testID="SendConfirmation/Turn"
      />
    )
  )
}
