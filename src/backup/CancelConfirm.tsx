import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Dialog from 'src/components/Dialog'
import CancelButton from 'src/navigator/headers/CancelButton'
import { navigateHome } from 'src/navigator/NavigationService'
import { Colors } from 'src/styles/colors'

/** Lets the user put off the backup, but not without a word. */
export default function CancelConfirm() {
  const { t } = useTranslation()
  const [isOpen, setIsOpen] = useState(false)

  const ask = () => {
    setIsOpen(true)
    AppAnalytics.track(OnboardingEvents.backup_cancel)
  }
  const stay = () => {
    setIsOpen(false)
    AppAnalytics.track(OnboardingEvents.backup_delay_cancel)
  }
  const postpone = () => {
    setIsOpen(false)
    navigateHome(true)
    AppAnalytics.track(OnboardingEvents.backup_delay_confirm)
  }

  return (
    <>
      <CancelButton onCancel={ask} style={{ color: Colors.gray4 }} />
      <Dialog
        isVisible={isOpen}
        title={t('cancelDialog.title')}
        actionText={t('cancelDialog.action')}
        actionPress={stay}
        secondaryActionText={t('cancelDialog.secondary')}
        secondaryActionPress={postpone}
        testID="CancelConfirm"
      >
        {t('cancelDialog.body')}
      </Dialog>
    </>
  )
}
