import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useLayoutEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { setHasSeenVerificationNux } from 'src/identity/actions'
import BackButton from 'src/navigator/headers/BackButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Offers to verify a phone number after a wallet was restored. */
export default function LinkPhoneNumber({
  navigation,
}: NativeStackScreenProps<StackParamList, Screens.LinkPhoneNumber>) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const onboardingProps = useSelector(onboardingPropsSelector)

  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <BackButton />,
      headerBackground: () => <View style={styles.header} />,
    })
  }, [navigation])

  const start = () => {
    AppAnalytics.track(OnboardingEvents.link_phone_number)
    navigate(Screens.VerificationStartScreen)
  }
  const postpone = () => {
    AppAnalytics.track(OnboardingEvents.link_phone_number_later)
    dispatch(setHasSeenVerificationNux(true))
    goToNextOnboardingScreen({
      firstScreenInCurrentStep: Screens.VerificationStartScreen,
      onboardingProps,
    })
  }

  return (
    <ScreenLayout
      style={styles.screen}
      contentStyle={styles.content}
      footer={
        <>
          <Button
            text={t('linkPhoneNumber.startButtonLabel')}
            size={BtnSizes.FULL}
            onPress={start}
            testID="LinkPhoneNumberButton"
          />
          <Button
            text={t('linkPhoneNumber.later')}
            size={BtnSizes.FULL}
            type={BtnTypes.SECONDARY}
            onPress={postpone}
            testID="LinkPhoneNumberLater"
          />
        </>
      }
    >
      <Text style={styles.title} accessibilityRole="header">
        {t('linkPhoneNumber.title')}
      </Text>
      <Text style={styles.text}>{t('linkPhoneNumber.description')}</Text>
    </ScreenLayout>
  )
}

LinkPhoneNumber.navigationOptions = {
  ...emptyHeader,
  headerStyle: {},
} satisfies NativeStackNavigationOptions

const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.gray1 },
  header: { flex: 1, backgroundColor: Colors.gray1 },
  content: { padding: Spacing.Thick24, justifyContent: 'center' },
  title: { ...typeScale.titleMedium, textAlign: 'center' },
  text: { ...typeScale.bodyMedium, textAlign: 'center', marginTop: Spacing.Regular16 },
})
