import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import ScreenLayout from 'src/components/ScreenLayout'
import { SettingsExpandedItem, SettingsItemTextValue } from 'src/components/SettingsItem'
import Phone from 'src/icons/Phone'
import User from 'src/icons/User'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import RevokePhoneNumber from 'src/verify/RevokePhoneNumber'

export default function ProfileSubmenu() {
  const { t } = useTranslation()
  const isNumberVerified = useSelector(phoneNumberVerifiedSelector)
  const revokeSheet = useRef<BottomSheetHandle>(null)

  const editProfile = () => {
    AppAnalytics.track(SettingsEvents.settings_profile_edit)
    navigate(Screens.Profile)
  }
  const verifyNumber = () => {
    AppAnalytics.track(SettingsEvents.settings_verify_number)
    navigate(Screens.VerificationStartScreen)
  }
  const offerRevoke = () => {
    AppAnalytics.track(SettingsEvents.settings_revoke_phone_number)
    revokeSheet.current?.snapToIndex(0)
  }

  return (
    <>
      <ScreenLayout>
        <SettingsItemTextValue
          testID="ProfileSubmenu/EditProfile"
          title={t('editProfile')}
          icon={<User />}
          onPress={editProfile}
          showChevron
        />
        {isNumberVerified ? (
          <SettingsExpandedItem
            testID="ProfileSubmenu/Revoke"
            title={t('revokePhoneNumber.title')}
            details={t('revokePhoneNumber.description')}
            icon={<Phone />}
            onPress={offerRevoke}
            borderless
          />
        ) : (
          <SettingsItemTextValue
            testID="ProfileSubmenu/Verify"
            title={t('confirmNumber')}
            icon={<Phone />}
            onPress={verifyNumber}
            borderless
            showChevron
          />
        )}
      </ScreenLayout>
      <RevokePhoneNumber forwardedRef={revokeSheet} />
    </>
  )
}

ProfileSubmenu.navigationOptions = headerWithTitle('profile')
