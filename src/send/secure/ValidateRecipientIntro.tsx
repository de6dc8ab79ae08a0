import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SendEvents } from 'src/analytics/Events'
import ContactCircle from 'src/components/ContactCircle'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import CancelButton from 'src/navigator/headers/CancelButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { handleQRCodeDetectedSecureSend } from 'src/qrcode/actions'
import type { QrCode } from 'src/qrcode/types'
import { getDisplayName } from 'src/recipients/recipient'
import { useDispatch } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.ValidateRecipientIntro>

/** Says why a number alone doesn't tell which wallet is meant, and offers two ways to tell it. */
export default function ValidateRecipientIntro({ route: { params } }: Props) {
  const { recipient, requesterAddress, forceTokenId, defaultTokenIdOverride } = params
  const { t } = useTranslation()
  const dispatch = useDispatch()

  const scan = () => {
    const onQRCodeDetected = (qrCode: QrCode) =>
      dispatch(
        handleQRCodeDetectedSecureSend(
          qrCode,
          recipient,
          requesterAddress,
          forceTokenId,
          defaultTokenIdOverride
        )
      )
    navigate(Screens.QRNavigator, {
      screen: Screens.QRScanner,
      params: { onQRCodeDetected, showSecureSendStyling: true },
    })
    AppAnalytics.track(SendEvents.send_secure_start, { confirmByScan: true })
  }
  const type = () => {
    navigate(Screens.ValidateRecipientAccount, params)
    AppAnalytics.track(SendEvents.send_secure_start, { confirmByScan: false })
  }

  return (
    <ScreenLayout
      contentStyle={styles.content}
      footerStyle={styles.footer}
      footer={
        <>
          <TextButton onPress={scan} testID="scanQRCode">
            {t('scanQRCode')}
          </TextButton>
          <TextButton onPress={type} testID="confirmAccountButton">
            {t('confirmAccount.button')}
          </TextButton>
        </>
      }
    >
      <ContactCircle recipient={recipient} size={64} />
      <Text accessibilityRole="header" style={styles.title}>
        {recipient.name
          ? t('confirmAccount.header', { displayName: getDisplayName(recipient, t) })
          : t('confirmAccount.headerNoDisplayName')}
      </Text>
      <Text style={styles.text}>
        {t('secureSendExplanation.body1', { e164PhoneNumber: recipient.e164PhoneNumber })}
      </Text>
    </ScreenLayout>
  )
}

export const validateRecipientIntroScreenNavOptions: NativeStackNavigationOptions = {
  ...emptyHeader,
  headerLeft: () => <CancelButton buttonType="icon" eventName={SendEvents.send_secure_cancel} />,
}
ValidateRecipientIntro.navigationOptions = validateRecipientIntroScreenNavOptions

const styles = StyleSheet.create({
  content: { alignItems: 'center', padding: Spacing.Thick24, gap: Spacing.Regular16 },
  footer: { alignItems: 'center', gap: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  text: { ...typeScale.bodyMedium, textAlign: 'center' },
})
