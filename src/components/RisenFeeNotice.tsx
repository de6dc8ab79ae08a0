import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import type { Terms } from 'src/components/AgreeButton'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'

/** Gas may be dear all of a sudden, and a contract that is paid can make its payment so while the payer compares. */
export default function RisenFeeNotice({ terms }: { terms?: Terms }) {
  const { t } = useTranslation()
  const fee = terms?.fees[0]
  const [least, setLeast] = useState(fee)
  if (!fee) return null
  if (!least || fee.currency !== least.currency || fee.amount.lt(least.amount)) setLeast(fee)
  else if (fee.amount.gt(least.amount.times(2))) {
    return (
      <InLineNotification variant={NotificationVariant.Warning} description={t('feeHasRisen')} />
    )
  }
  return null
}
