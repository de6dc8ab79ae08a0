import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { stepHeader } from 'src/keylessBackup/stepHeader'
import { common } from 'src/keylessBackup/styles'
import { KeylessBackupFlow } from 'src/keylessBackup/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import PhoneNumberInput from 'src/verify/PhoneNumberInput'
import { usePhoneNumberEntry } from 'src/verify/usePhoneNumberEntry'

type Props = NativeStackScreenProps<StackParamList, Screens.KeylessBackupPhoneInput>

export default function KeylessBackupPhoneInput({ route }: Props) {
  const { keylessBackupFlow, origin, selectedCountryCodeAlpha2 } = route.params
  const road = { keylessBackupFlow, origin }
  const { t } = useTranslation()
  const { details, inputProps } = usePhoneNumberEntry(selectedCountryCodeAlpha2)

  const goOn = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_enter_phone_number_continue, road)
    navigate(Screens.KeylessBackupPhoneCodeInput, { ...road, e164Number: details.e164Number })
  }

  return (
    <ScreenLayout
      contentStyle={common.content}
      footer={
        <Button
          text={t(keylessBackupFlow === KeylessBackupFlow.Setup ? 'continue' : 'next')}
          size={BtnSizes.FULL}
          onPress={goOn}
          disabled={!details.isValidNumber}
          testID="KeylessBackupPhoneInput/Continue"
        />
      }
    >
      <Text style={common.title} accessibilityRole="header">
        {t(`keylessBackupPhoneInput.${keylessBackupFlow}.title`)}
      </Text>
      <Text style={common.text}>{t(`keylessBackupPhoneInput.${keylessBackupFlow}.subtitle`)}</Text>
      <PhoneNumberInput {...inputProps} />
    </ScreenLayout>
  )
}

KeylessBackupPhoneInput.navigationOptions = ({ route: { params } }: Pick<Props, 'route'>) =>
  stepHeader(params, {
    title: 'phoneVerificationScreen.screenTitle',
    backEvent: KeylessBackupEvents.cab_enter_phone_number_back,
    cancelEvent: KeylessBackupEvents.cab_enter_phone_number_cancel,
  })
