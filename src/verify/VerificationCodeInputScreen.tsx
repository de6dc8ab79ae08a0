import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PhoneVerificationEvents } from 'src/analytics/Events'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { nuxNavigationOptions } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { Colors } from 'src/styles/colors'
import InfoBottomSheet from 'src/verify/InfoBottomSheet'
import { useVerifyPhoneNumber } from 'src/verify/useVerifyPhoneNumber'
import VerificationCodeInput from 'src/verify/VerificationCodeInput'

type Props = NativeStackScreenProps<StackParamList, Screens.VerificationCodeInputScreen>

export default function VerificationCodeInputScreen({ route, navigation }: Props) {
  const { e164Number, countryCallingCode, registrationStep } = route.params
  const { t } = useTranslation()
  const [showsHelp, setShowsHelp] = useState(false)
  const { resendSms, setSmsCode, verificationStatus } = useVerifyPhoneNumber(
    e164Number,
    countryCallingCode
  )

  useLayoutEffect(() => {
    const showHelp = () => {
      AppAnalytics.track(PhoneVerificationEvents.phone_verification_input_help)
      setShowsHelp(true)
    }
    navigation.setOptions({
      headerTitle: () => (
        <HeaderTitleWithSubtitle
          title={t('phoneVerificationInput.title')}
          subTitle={registrationStep && t('registrationSteps', registrationStep)}
        />
      ),
      headerRight: () => (
        <TopBarTextButton
          title={t('phoneVerificationInput.help')}
          titleStyle={{ color: Colors.black }}
          onPress={showHelp}
          testID="PhoneVerificationHelpHeader"
        />
      ),
    })
  }, [navigation, registrationStep, t])

  const resend = () => {
    AppAnalytics.track(PhoneVerificationEvents.phone_verification_resend_message)
    resendSms()
  }

  const hideHelp = () => {
    AppAnalytics.track(PhoneVerificationEvents.phone_verification_input_help_continue)
    setShowsHelp(false)
  }

  return (
    <>
      <VerificationCodeInput
        isUnderHeader
        phoneNumber={e164Number}
        verificationStatus={verificationStatus}
        setSmsCode={setSmsCode}
        onResendSms={resend}
        onSuccess={() => navigate(Screens.OnboardingSuccessScreen)}
      />
      <InfoBottomSheet
        isVisible={showsHelp}
        onDismiss={hideHelp}
        title={t('phoneVerificationInput.helpDialog.title')}
        body={t('phoneVerificationInput.helpDialog.body')}
        testID="PhoneVerificationInputHelpDialog"
      />
    </>
  )
}

VerificationCodeInputScreen.navigationOptions = nuxNavigationOptions
