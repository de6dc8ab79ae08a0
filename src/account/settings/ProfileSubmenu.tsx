import { useTranslation } from 'react-i18next'
import SettingsPage from 'src/account/settings/SettingsPage'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import { SettingsItemTextValue } from 'src/components/SettingsItem'
import User from 'src/icons/User'
import { noHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'

export default function ProfileSubmenu() {
  const { t } = useTranslation()
  const editProfile = () => {
    AppAnalytics.track(SettingsEvents.settings_profile_edit)
    navigate(Screens.Profile)
  }
  return (
    <SettingsPage title={t('profile')}>
      <SettingsItemTextValue
        testID="ProfileSubmenu/EditProfile"
        title={t('editProfile')}
        icon={<User />}
        onPress={editProfile}
        showChevron
      />
    </SettingsPage>
  )
}

ProfileSubmenu.navigationOptions = noHeader
