import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { initializeAccount, signedMessageMissing } from 'src/account/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PhoneVerificationEvents } from 'src/analytics/Events'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import { setHasSeenVerificationNux } from 'src/identity/actions'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { nuxNavigationOptions } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import {
  getOnboardingStepValues,
  goToNextOnboardingScreen,
  onboardingPropsSelector,
} from 'src/onboarding/steps'
import { useIsOnboarding } from 'src/onboarding/useIsOnboarding'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useBackHandler } from 'src/utils/useBackHandler'
import { useOnMount } from 'src/utils/useOnMount'
import InfoBottomSheet from 'src/verify/InfoBottomSheet'
import PhoneNumberInput from 'src/verify/PhoneNumberInput'
import { usePhoneNumberEntry } from 'src/verify/usePhoneNumberEntry'
import { walletAddressSelector } from 'src/web3/selectors'
import { retrieveSignedMessage } from 'src/web3/signedMessage'

type Props = NativeStackScreenProps<StackParamList, Screens.VerificationStartScreen>

export default function VerificationStartScreen({ route, navigation }: Props) {
  const isOnboarding = useIsOnboarding() && !route.params?.hasOnboarded
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const onboardingProps = useSelector(onboardingPropsSelector)
  const hasSignedMessage = useHasSignedMessage(!!address)
  const [showsInfo, setShowsInfo] = useState(false)
  const { details, country, inputProps } = usePhoneNumberEntry(
    route.params?.selectedCountryCodeAlpha2
  )
  const registrationStep =
    isOnboarding && !onboardingProps.choseToRestoreAccount
      ? getOnboardingStepValues(Screens.VerificationStartScreen, onboardingProps)
      : undefined
  const stepText = registrationStep && t('registrationSteps', { ...registrationStep })

  useOnMount(() => {
    if (!address) dispatch(initializeAccount())
  })
  useBackHandler(() => isOnboarding && navigation.isFocused(), [isOnboarding])

  useLayoutEffect(() => {
    const skip = () => {
      dispatch(setHasSeenVerificationNux(true))
      AppAnalytics.track(PhoneVerificationEvents.phone_verification_skip_confirm)
      goToNextOnboardingScreen({
        firstScreenInCurrentStep: Screens.VerificationStartScreen,
        onboardingProps,
      })
    }
    navigation.setOptions({
      headerTitle: () => <HeaderTitleWithSubtitle subTitle={stepText} />,
      headerLeft: () => (isOnboarding ? <View /> : <BackButton />),
      headerRight: () =>
        isOnboarding && (
          <TopBarTextButton
            title={t('skip')}
            titleStyle={styles.skip}
            onPress={skip}
            testID="PhoneVerificationSkipHeader"
          />
        ),
      gestureEnabled: !isOnboarding,
    })
  }, [navigation, dispatch, isOnboarding, onboardingProps, stepText, t])

  const start = () => {
    const countryCallingCode = country?.countryCallingCode ?? ''
    AppAnalytics.track(PhoneVerificationEvents.phone_verification_start, {
      country: country?.displayNameNoDiacritics ?? '',
      countryCallingCode,
    })
    dispatch(setHasSeenVerificationNux(true))
    navigate(Screens.VerificationCodeInputScreen, {
      registrationStep,
      e164Number: details.e164Number,
      countryCallingCode,
    })
  }

  const learnMore = () => {
    AppAnalytics.track(PhoneVerificationEvents.phone_verification_learn_more)
    setShowsInfo(true)
  }

  if (!address) return <ActivityIndicator size="large" style={styles.wait} />
  return (
    <>
      <ScreenLayout
        isUnderHeader
        contentStyle={styles.content}
        footer={
          <Button
            text={t('phoneVerificationScreen.startButtonLabel')}
            size={BtnSizes.FULL}
            onPress={start}
            showLoading={!hasSignedMessage}
            disabled={!details.isValidNumber || !hasSignedMessage}
            testID="PhoneVerificationContinue"
          />
        }
        help={
          <TextButton
            containerStyle={styles.help}
            style={styles.learnMore}
            onPress={learnMore}
            testID="PhoneVerificationLearnMore"
          >
            {t('phoneVerificationScreen.learnMore.buttonLabel')}
          </TextButton>
        }
      >
        <Text style={styles.title} accessibilityRole="header" testID="PhoneVerificationHeader">
          {t('phoneVerificationScreen.title')}
        </Text>
        <Text style={styles.description}>{t('phoneVerificationScreen.description')}</Text>
        <PhoneNumberInput {...inputProps} />
      </ScreenLayout>
      <InfoBottomSheet
        isVisible={showsInfo}
        onDismiss={() => setShowsInfo(false)}
        title={t('phoneVerificationScreen.learnMore.title')}
        body={t('phoneVerificationScreen.learnMore.body')}
        testID="PhoneVerificationLearnMoreDialog"
      />
    </>
  )
}

VerificationStartScreen.navigationOptions = nuxNavigationOptions

/** A new wallet signs its message in the background, and no request can go out without it. */
function useHasSignedMessage(hasWallet: boolean) {
  const dispatch = useDispatch()
  const [isThere, setIsThere] = useState(false)
  useEffect(() => {
    if (isThere) return
    const look = async () => {
      if (await retrieveSignedMessage().catch(() => null)) setIsThere(true)
    }
    look()
    const ticker = setInterval(look, 500)
    return () => clearInterval(ticker)
  }, [isThere])
  useEffect(() => {
    if (!hasWallet) return
    const signIfMissing = async () => {
      if (!(await retrieveSignedMessage().catch(() => null))) dispatch(signedMessageMissing())
    }
    signIfMissing()
  }, [hasWallet, dispatch])
  return isThere
}

const styles = StyleSheet.create({
  wait: { flex: 1, backgroundColor: Colors.white },
  // Small, so that a long word for it keeps clear of the step line.
  skip: { ...typeScale.bodySmall, color: Colors.black },
  content: { padding: Spacing.Thick24, gap: Spacing.Thick24 },
  title: { ...typeScale.titleMedium, textAlign: 'center' },
  description: { ...typeScale.bodyMedium, textAlign: 'center' },
  help: { alignSelf: 'center' },
  learnMore: { color: Colors.gray3 },
})
