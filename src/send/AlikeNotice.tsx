import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import type { Payee } from 'src/recipients/types'
import FocusableNotice from 'src/send/FocusableNotice'
import { alikeWarningSelector } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'

/** Thieves take over names, and make addresses that look like those of people's friends, to be paid in their place. */
export default function AlikeNotice({ payee }: { payee: Payee }) {
  const { t } = useTranslation()
  const warning = useSelector((state) => alikeWarningSelector(state, payee))
  return (
    warning && <FocusableNotice variant={NotificationVariant.Warning} description={t(warning)} />
  )
}
