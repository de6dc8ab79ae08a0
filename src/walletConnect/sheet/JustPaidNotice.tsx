import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { lastSpentAtSelector } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'

/** In ms. */
const JUST_NOW = 5 * 60_000

/** A dapp sees on the chain what its user pays or swaps, and may ask for the same sum as if for the next step. */
export default function JustPaidNotice() {
  const { t } = useTranslation()
  const [openedAt] = useState(Date.now)
  const spentAt = useSelector(lastSpentAtSelector) ?? 0
  if (spentAt >= openedAt || spentAt < openedAt - JUST_NOW) return null
  return (
    <InLineNotification variant={NotificationVariant.Warning} description={t('anotherPayment')} />
  )
}
