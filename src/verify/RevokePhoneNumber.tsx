import { type RefObject, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import {
  cloudBackupCompletedSelector,
  defaultCountryCodeSelector,
  e164NumberSelector,
} from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes } from 'src/components/Button'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import Text from 'src/components/Text'
import Toast from 'src/components/Toast'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'
import PhoneNumberWithFlag from 'src/verify/PhoneNumberWithFlag'
import { useRevokeCurrentPhoneNumber } from 'src/verify/useRevokeCurrentPhoneNumber'

const TOAST_SHOWN_MS = 5000

export default function RevokePhoneNumber({
  forwardedRef,
}: {
  forwardedRef: RefObject<BottomSheetHandle | null>
}) {
  const { t } = useTranslation()
  const e164Number = useSelector(e164NumberSelector)
  const defaultCountryCode = useSelector(defaultCountryCodeSelector)
  const hasBackup = useSelector(cloudBackupCompletedSelector)
  const [showsToast, setShowsToast] = useState(false)
  const revoke = useRevokeCurrentPhoneNumber()

  useEffect(() => {
    if (!showsToast) return
    const timer = setTimeout(() => setShowsToast(false), TOAST_SHOWN_MS)
    return () => clearTimeout(timer)
  }, [showsToast])

  const confirm = async () => {
    AppAnalytics.track(SettingsEvents.settings_revoke_phone_number_confirm)
    try {
      await revoke.execute()
      setShowsToast(true)
    } catch {
      Logger.showError(t('revokePhoneNumber.revokeError'))
    }
    forwardedRef.current?.close()
  }

  const openBackup = () => {
    forwardedRef.current?.close()
    navigate(Screens.SecuritySubmenu)
  }

  return (
    <>
      <BottomSheet
        forwardedRef={forwardedRef}
        title={t('revokePhoneNumber.bottomSheetTitle')}
        testId="RevokePhoneNumberBottomSheet"
      >
        {!!e164Number && (
          <PhoneNumberWithFlag
            e164PhoneNumber={e164Number}
            defaultCountryCode={defaultCountryCode}
          />
        )}
        <Text style={styles.description}>{t('revokePhoneNumber.description')}</Text>
        {hasBackup && (
          <InLineNotification
            variant={NotificationVariant.Info}
            title={t('keylessBackupSettingsTitle')}
            description={t('revokePhoneNumber.backup')}
            ctaLabel={t('securityPrivacy')}
            onPressCta={openBackup}
            style={styles.backup}
          />
        )}
        <Button
          text={t('revokePhoneNumber.confirmButton')}
          size={BtnSizes.FULL}
          onPress={confirm}
          showLoading={revoke.loading}
          disabled={revoke.loading}
          testID="RevokePhoneNumberBottomSheet/PrimaryAction"
        />
      </BottomSheet>
      <Toast
        showToast={showsToast}
        variant={NotificationVariant.Info}
        hideIcon
        description={t('revokePhoneNumber.revokeSuccess')}
        ctaLabel={t('revokePhoneNumber.addNewNumberButton')}
        onPressCta={() => navigate(Screens.VerificationStartScreen)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  description: { ...typeScale.bodySmall, color: Colors.black, marginVertical: Spacing.Regular16 },
  backup: { marginBottom: Spacing.Regular16 },
})
