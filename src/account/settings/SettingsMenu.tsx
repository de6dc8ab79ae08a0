import { useTranslation } from 'react-i18next'
import { Pressable, StyleSheet, View } from 'react-native'
import { devModeTriggerClicked } from 'src/account/actions'
import { devModeSelector } from 'src/account/selectors'
import DeveloperSettings from 'src/account/settings/DeveloperSettings'
import ProfileMenuOption from 'src/account/settings/ProfileMenuOption'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { setSessionId } from 'src/app/actions'
import { sessionIdSelector, walletConnectEnabledSelector } from 'src/app/selectors'
import GradientBlock from 'src/components/GradientBlock'
import ScreenLayout from 'src/components/ScreenLayout'
import { SettingsItemTextValue } from 'src/components/SettingsItem'
import Text from 'src/components/Text'
import Envelope from 'src/icons/Envelope'
import Lock from 'src/icons/Lock'
import NavigatorHelp from 'src/icons/navigator/Help'
import Wallet from 'src/icons/navigator/Wallet'
import Preferences from 'src/icons/Preferences'
import Stack from 'src/icons/Stack'
import { headerWithCloseButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { appInfo } from 'src/platform/appInfo'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { contentPadding, Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'
import { selectSessions } from 'src/walletConnect/selectors'

export default function SettingsMenu() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isDeveloper = useSelector(devModeSelector)
  const storedSessionId = useSelector(sessionIdSelector)
  const { v2: connectsToDapps } = useSelector(walletConnectEnabledSelector)
  const { sessions } = useSelector(selectSessions)

  useOnMount(() => {
    const sessionId = AppAnalytics.getSessionId()
    if (sessionId !== storedSessionId) dispatch(setSessionId(sessionId))
  })

  const row = { showChevron: true, borderless: true }
  return (
    <ScreenLayout>
      <ProfileMenuOption />
      <SettingsItemTextValue
        {...row}
        testID="SettingsMenu/Address"
        icon={<Wallet size={24} color={Colors.black} />}
        title={t('address')}
        onPress={() =>
          navigate(Screens.QRNavigator, {
            screen: Screens.QRCode,
            params: { showSecureSendStyling: true },
          })
        }
      />
      <SettingsItemTextValue
        {...row}
        testID="SettingsMenu/Invite"
        icon={<Envelope color={Colors.black} />}
        title={t('invite')}
        onPress={() => navigate(Screens.Invite)}
      />
      <GradientBlock style={styles.divider} />
      <SettingsItemTextValue
        {...row}
        testID="SettingsMenu/Preferences"
        icon={<Preferences />}
        title={t('preferences')}
        onPress={() => navigate(Screens.PreferencesSubmenu)}
      />
      <SettingsItemTextValue
        {...row}
        testID="SettingsMenu/Security"
        icon={<Lock width={24} height={24} color={Colors.black} />}
        title={t('securityPrivacy')}
        onPress={() => navigate(Screens.SecuritySubmenu)}
      />
      {connectsToDapps && (
        <SettingsItemTextValue
          {...row}
          testID="SettingsMenu/ConnectedDapps"
          icon={<Stack />}
          title={t('connectedApplications')}
          value={`${sessions.length}`}
          onPress={() => navigate(Screens.WalletConnectSessions)}
        />
      )}
      <SettingsItemTextValue
        {...row}
        testID="SettingsMenu/Help"
        icon={<NavigatorHelp size={24} color={Colors.black} />}
        title={t('help')}
        onPress={() => navigate(Screens.Support)}
      />
      <GradientBlock style={styles.divider} />
      <SettingsItemTextValue
        {...row}
        testID="SettingsMenu/Legal"
        title={t('legal')}
        onPress={() => navigate(Screens.LegalSubmenu)}
      />
      <Pressable
        // Taps on the version are for developers: nothing tells others that it takes any.
        onPress={() => dispatch(devModeTriggerClicked())}
        accessibilityRole="none"
        tabIndex={-1}
        testID="SettingsMenu/Version"
      >
        <View style={styles.version}>
          <Text style={styles.versionLabel}>{t('appVersion')}</Text>
          <Text style={styles.versionValue}>{appInfo.version}</Text>
        </View>
      </Pressable>
      {isDeveloper && <DeveloperSettings />}
    </ScreenLayout>
  )
}

SettingsMenu.navigationOptions = headerWithCloseButton

const styles = StyleSheet.create({
  divider: { marginVertical: Spacing.Smallest8 },
  version: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: Spacing.Small12,
    padding: contentPadding,
  },
  versionLabel: typeScale.bodyMedium,
  versionValue: { ...typeScale.bodyMedium, color: Colors.gray3 },
})
