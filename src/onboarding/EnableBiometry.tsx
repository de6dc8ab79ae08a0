import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useLayoutEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { setPincodeSuccess } from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { supportedBiometryTypeSelector } from 'src/app/selectors'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { asTitle } from 'src/i18n/upperCase'
import {
  biometryFace,
  biometryFaceId,
  biometryFingerprint,
  biometryIris,
  biometryTouchId,
} from 'src/images/Images'
import { nuxNavigationOptionsOnboarding } from 'src/navigator/headers/presets'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import OnboardingHeaderTitle from 'src/onboarding/OnboardingHeaderTitle'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import BiometryIcon from 'src/pincode/BiometryIcon'
import { useBiometryName } from 'src/pincode/useBiometryName'
import { BiometryType } from 'src/platform/BiometryType'
import { isUserCancelledError } from 'src/storage/keychain'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { setPincodeWithBiometry } from 'src/web3/secretChanges'

const TAG = 'EnableBiometry'

const pictures: Record<BiometryType, { image: ImageSourcePropType; name: string }> = {
  [BiometryType.FaceID]: { image: biometryFaceId, name: 'FaceID' },
  [BiometryType.TouchID]: { image: biometryTouchId, name: 'TouchID' },
  [BiometryType.Fingerprint]: { image: biometryFingerprint, name: 'Fingerprint' },
  [BiometryType.Face]: { image: biometryFace, name: 'Face' },
  [BiometryType.Iris]: { image: biometryIris, name: 'Iris' },
  [BiometryType.OpticID]: { image: biometryIris, name: 'Iris' },
}

/** Offers to keep the new PIN behind the device's biometry. */
export default function EnableBiometry({
  navigation,
}: NativeStackScreenProps<StackParamList, Screens.EnableBiometry>) {
  const { t, i18n } = useTranslation()
  const { bottom: bottomInset } = useSafeAreaInsets()
  const dispatch = useDispatch()
  const onboardingProps = useSelector(onboardingPropsSelector)
  const type = useSelector(supportedBiometryTypeSelector)
  const biometryType = useBiometryName()
  const picture = type && pictures[type]

  useEffect(() => {
    AppAnalytics.track(OnboardingEvents.biometry_opt_in_start)
  }, [])
  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => (
        <OnboardingHeaderTitle
          title={asTitle(biometryType, i18n.language)}
          step={Screens.EnableBiometry}
        />
      ),
    })
  }, [navigation, biometryType, i18n.language])

  const goOn = () =>
    goToNextOnboardingScreen({ firstScreenInCurrentStep: Screens.EnableBiometry, onboardingProps })

  const turnOn = async () => {
    try {
      AppAnalytics.track(OnboardingEvents.biometry_opt_in_approve)
      await setPincodeWithBiometry()
      dispatch(setPincodeSuccess(PincodeType.PhoneAuth))
      AppAnalytics.track(OnboardingEvents.biometry_opt_in_complete)
      goOn()
    } catch (error) {
      AppAnalytics.track(OnboardingEvents.biometry_opt_in_error)
      if (!isUserCancelledError(error)) {
        Logger.error(TAG, 'Error enabling biometry', ensureError(error))
      }
    }
  }
  const skip = () => {
    AppAnalytics.track(OnboardingEvents.biometry_opt_in_cancel)
    goOn()
  }

  return (
    <ScreenLayout
      isUnderHeader
      contentStyle={styles.content}
      footerStyle={{ paddingBottom: Math.max(0, 40 - bottomInset) }}
      footer={
        <>
          <Button
            text={t('enableBiometry.cta', { biometryType })}
            icon={type ? <BiometryIcon type={type} /> : undefined}
            size={BtnSizes.FULL}
            onPress={turnOn}
            testID="EnableBiometryButton"
          />
          <Button
            text={t('skip')}
            size={BtnSizes.FULL}
            type={BtnTypes.SECONDARY}
            onPress={skip}
            testID="EnableBiometrySkip"
          />
        </>
      }
    >
      {picture && (
        <Image
          source={picture.image}
          style={styles.image}
          resizeMode="contain"
          alt=""
          testID={`Image/${picture.name}`}
        />
      )}
      <Text style={styles.title} accessibilityRole="header">
        {t('enableBiometry.title')}
      </Text>
      <Text style={styles.text}>{t('enableBiometry.guideDescription', { biometryType })}</Text>
    </ScreenLayout>
  )
}

EnableBiometry.navigationOptions = nuxNavigationOptionsOnboarding

const styles = StyleSheet.create({
  content: { alignItems: 'center', padding: Spacing.Thick24 },
  image: { width: 200, height: 200, marginBottom: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  text: { ...typeScale.bodyMedium, textAlign: 'center', marginTop: Spacing.Smallest8 },
})
