import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { type ReactElement, type RefObject, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet, View } from 'react-native'
import { cloudBackupSkipped } from 'src/account/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import ActivityIndicator from 'src/components/ActivityIndicator'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import AppleIcon from 'src/icons/Apple'
import GoogleIcon from 'src/icons/Google'
import { email } from 'src/images/Images'
import { stepHeader } from 'src/keylessBackup/stepHeader'
import { common } from 'src/keylessBackup/styles'
import {
  isOnboardingSetup,
  KeylessBackupFlow,
  KeylessBackupOrigin,
  type Road,
} from 'src/keylessBackup/types'
import { useSignIn } from 'src/keylessBackup/useSignIn'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import type { Connection } from 'src/platform/signIn'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'
import { walletAddressSelector } from 'src/web3/selectors'

type Props = NativeStackScreenProps<StackParamList, Screens.SignInWithEmail>

export default function SignInWithEmail({ route }: Props) {
  const { keylessBackupFlow, origin } = route.params
  const road = { keylessBackupFlow, origin }
  const isOnboarding = isOnboardingSetup(road)
  const { t } = useTranslation()
  const address = useSelector(walletAddressSelector)
  const showsApple = useFeatureGate(StatsigFeatureGates.SHOW_APPLE_IN_CAB)
  const { running, signInWith } = useSignIn(road)
  const sheet = useRef<BottomSheetHandle>(null)

  const offerOtherWays = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_sign_in_another_way, road)
    sheet.current?.snapToIndex(0)
  }

  const signInButton = (connection: Connection, text: string, icon: ReactElement, id: string) => (
    <Button
      text={text}
      icon={icon}
      iconMargin={Spacing.Smallest8}
      size={BtnSizes.FULL}
      type={BtnTypes.SECONDARY}
      onPress={() => signInWith(connection)}
      showLoading={running === connection}
      disabled={!!running}
      testID={id}
    />
  )

  if (isOnboarding && !address) {
    return <ActivityIndicator size="large" style={styles.wait} testID="SignInWithEmail/Spinner" />
  }
  return (
    <>
      <ScreenLayout
        contentStyle={[common.content, common.centred]}
        footer={
          <>
            {signInButton(
              'google-oauth2',
              t('signInWithEmail.google'),
              <GoogleIcon />,
              'SignInWithEmail/Google'
            )}
            {showsApple &&
              signInButton(
                'apple',
                t('signInWithEmail.apple'),
                <AppleIcon />,
                'SignInWithEmail/Apple'
              )}
            {isOnboarding && (
              <TextButton
                onPress={offerOtherWays}
                containerStyle={common.textButton}
                style={styles.anotherWay}
                testID="SignInWithEmail/SignInAnotherWay"
              >
                {t('signInWithEmail.signInAnotherWay')}
              </TextButton>
            )}
          </>
        }
      >
        <Image source={email} style={common.image} resizeMode="contain" alt="" />
        <Text style={common.title} accessibilityRole="header">
          {t('signInWithEmail.title')}
        </Text>
        <Text style={common.text}>
          {keylessBackupFlow === KeylessBackupFlow.Setup
            ? t('signInWithEmail.subtitle')
            : t(showsApple ? 'signInWithEmail.sameAccount' : 'signInWithEmail.subtitleRestore')}
        </Text>
      </ScreenLayout>
      {isOnboarding && <SignInWithEmailBottomSheet sheet={sheet} road={road} />}
    </>
  )
}

SignInWithEmail.navigationOptions = ({ route: { params } }: Pick<Props, 'route'>) =>
  stepHeader(params, {
    title: 'keylessBackupSetupTitle',
    goesBack: params.origin === KeylessBackupOrigin.Onboarding,
    backEvent: KeylessBackupEvents.cab_sign_in_with_email_screen_cancel,
    cancelEvent: KeylessBackupEvents.cab_sign_in_with_email_screen_cancel,
  })

interface SheetProps {
  sheet: RefObject<BottomSheetHandle | null>
  road: Road
}

/** For a new user without such an e-mail account: the written phrase, or no backup for now. */
function SignInWithEmailBottomSheet({ sheet, road }: SheetProps) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const onboardingProps = useSelector(onboardingPropsSelector)

  const showPhrase = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_setup_recovery_phrase)
    sheet.current?.close()
    navigate(Screens.AccountKeyEducation, { origin: 'cabOnboarding' })
  }
  const skip = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_sign_in_with_email_screen_skip, road)
    dispatch(cloudBackupSkipped())
    goToNextOnboardingScreen({ firstScreenInCurrentStep: Screens.SignInWithEmail, onboardingProps })
    sheet.current?.close()
  }

  return (
    <BottomSheet
      forwardedRef={sheet}
      title={t('signInWithEmail.bottomSheet.title')}
      description={t('signInWithEmail.bottomSheet.description')}
      testId="KeylessBackupSignInWithEmail/BottomSheet"
    >
      <View style={styles.sheetButtons}>
        <Button
          text={t('signInWithEmail.bottomSheet.continue')}
          size={BtnSizes.FULL}
          onPress={showPhrase}
          testID="BottomSheet/Continue"
        />
        <Button
          text={t('signInWithEmail.bottomSheet.skip')}
          size={BtnSizes.FULL}
          type={BtnTypes.SECONDARY}
          onPress={skip}
          testID="BottomSheet/Skip"
        />
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  wait: { flex: 1, backgroundColor: Colors.white },
  anotherWay: { textAlign: 'center' },
  sheetButtons: { marginTop: Spacing.Regular16, gap: Spacing.Smallest8 },
})
