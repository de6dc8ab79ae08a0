import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { getRecentPayments } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'

/** In ms. */
const JUST_NOW = 5 * 60_000

/** A dapp sees when its user pays somebody, and may ask for the same sum as if that were still to be confirmed. */
export default function JustPaidNotice() {
  const { t } = useTranslation()
  const [openedAt] = useState(Date.now)
  const hasJustPaid = useSelector(getRecentPayments).some(
    ({ timestamp }) => timestamp < openedAt && timestamp > openedAt - JUST_NOW
  )
  return (
    hasJustPaid && (
      <InLineNotification variant={NotificationVariant.Warning} description={t('anotherPayment')} />
    )
  )
}
