import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { background } from 'src/images/Images'
import Logo from 'src/images/Logo'
import { nuxNavigationOptionsNoBackButton } from 'src/navigator/headers/presets'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import { useIsOnboarding } from 'src/onboarding/useIsOnboarding'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useBackHandler } from 'src/utils/useBackHandler'
import { useOnMount } from 'src/utils/useOnMount'

type Props = NativeStackScreenProps<StackParamList, Screens.OnboardingSuccessScreen>

const SHOWN_FOR_MS = 3000

/** A moment to be glad about the verified phone number. It moves on by itself. */
export default function OnboardingSuccessScreen({ navigation }: Props) {
  const { t } = useTranslation()
  const onboardingProps = useSelector(onboardingPropsSelector)
  const isOnboarding = useIsOnboarding()

  useBackHandler(() => navigation.isFocused())
  useOnMount(() => {
    const goOn = () => {
      if (!isOnboarding) return navigation.pop(3) // with the screens of the code and the number
      goToNextOnboardingScreen({
        firstScreenInCurrentStep: Screens.VerificationStartScreen,
        onboardingProps,
      })
    }
    const timer = setTimeout(goOn, SHOWN_FOR_MS)
    return () => clearTimeout(timer)
  })

  return (
    <View style={styles.screen}>
      <Image source={background} style={styles.background} resizeMode="cover" alt="" />
      <Logo color={Colors.white} size={70} />
      <Text style={styles.text} accessibilityRole="header">
        {t('success.message')}
      </Text>
    </View>
  )
}

OnboardingSuccessScreen.navigationOptions = {
  ...nuxNavigationOptionsNoBackButton,
  gestureEnabled: false,
} satisfies NativeStackNavigationOptions

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.Thick24 },
  background: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  text: {
    ...typeScale.titleLarge,
    color: Colors.white,
    textAlign: 'center',
    marginTop: Spacing.Smallest8,
  },
})
