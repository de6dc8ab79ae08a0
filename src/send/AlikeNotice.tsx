import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import FocusableNotice from 'src/send/FocusableNotice'
import { hasPaidAlikeSelector } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'

/** Thieves pay people from addresses that look like those of their friends, to be paid in their place. */
export default function AlikeNotice({ address }: { address: string }) {
  const { t } = useTranslation()
  return (
    useSelector((state) => hasPaidAlikeSelector(state, address)) && (
      <FocusableNotice variant={NotificationVariant.Warning} description={t('paidAlike')} />
    )
  )
}
