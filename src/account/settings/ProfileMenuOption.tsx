import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { defaultCountryCodeSelector, e164NumberSelector, nameSelector } from 'src/account/selectors'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import ContactCircleSelf from 'src/components/connected/ContactCircleSelf'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import ForwardChevron from 'src/icons/ForwardChevron'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { contentPadding, Spacing } from 'src/styles/styles'
import { parsePhoneNumber } from 'src/utils/phoneNumbers'

/** The user themselves, at the top of the settings. */
export default function ProfileMenuOption() {
  const { t } = useTranslation()
  const name = useSelector(nameSelector)
  const e164PhoneNumber = useSelector(e164NumberSelector)
  const countryCode = useSelector(defaultCountryCodeSelector)
  const isVerified = useSelector(phoneNumberVerifiedSelector)
  const phoneNumber =
    isVerified && e164PhoneNumber && countryCode
      ? parsePhoneNumber(e164PhoneNumber, countryCode)?.displayNumberInternational
      : null

  return (
    <Touchable
      onPress={() => navigate(Screens.ProfileSubmenu)}
      style={[styles.row, ringInside]}
      accessibilityLabel={name || phoneNumber || t('profile')}
      testID="SettingsMenu/Profile"
    >
      <ContactCircleSelf size={48} />
      <View style={styles.texts}>
        {!!name && (
          <Text style={styles.name} numberOfLines={1} testID="SettingsMenu/Profile/Username">
            {name}
          </Text>
        )}
        {!!phoneNumber && (
          <Text style={name ? styles.number : styles.name} testID="SettingsMenu/Profile/Number">
            {phoneNumber}
          </Text>
        )}
      </View>
      <ForwardChevron height={12} color={Colors.gray3} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Small12,
    padding: contentPadding,
  },
  texts: { flex: 1 },
  name: { ...typeScale.labelSemiBoldMedium, color: Colors.black },
  number: { ...typeScale.bodySmall, color: Colors.gray3 },
})
