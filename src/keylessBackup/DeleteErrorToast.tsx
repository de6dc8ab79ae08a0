import { useTranslation } from 'react-i18next'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import { showDeleteKeylessBackupErrorSelector } from 'src/keylessBackup/selectors'
import { hideDeleteKeylessBackupError } from 'src/keylessBackup/slice'
import { useDispatch, useSelector } from 'src/store/hooks'

/** Tells that the backup is still there. */
export default function DeleteErrorToast() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isShown = useSelector(showDeleteKeylessBackupErrorSelector)
  const hide = () => void dispatch(hideDeleteKeylessBackupError())
  return (
    <Toast
      showToast={isShown}
      withBackdrop
      variant={NotificationVariant.Warning}
      title={t('error')}
      description={t('keylessBackupSettingsDeleteError')}
      ctaLabel={t('dismiss')}
      onPressCta={hide}
      onDismiss={hide}
      onUnmount={hide}
      testID="KeylessBackupDeleteError"
    />
  )
}
