import type { RouteProp } from '@react-navigation/native'
import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { choseToRestoreAccountSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents, SettingsEvents } from 'src/analytics/Events'
import DevSkipButton from 'src/components/connected/DevSkipButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { nuxNavigationOptions, nuxNavigationOptionsOnboarding } from 'src/navigator/headers/presets'
import { navigateBack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import {
  getOnboardingStepValues,
  goToNextOnboardingScreen,
  onboardingPropsSelector,
} from 'src/onboarding/steps'
import { choosePin } from 'src/pincode/choosePin'
import { DEFAULT_CACHE_ACCOUNT, getCachedPin } from 'src/pincode/PasswordCache'
import type { PinBlocklist } from 'src/pincode/PinBlocklist'
import Pincode from 'src/pincode/Pincode'
import { isPinValid } from 'src/pincode/pinRules'
import type { PincodeSetParams } from 'src/pincode/types'
import { updatePin } from 'src/pincode/updatePin'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { Logger } from 'src/utils/Logger'
import { currentAccountSelector } from 'src/web3/selectors'

type Props = NativeStackScreenProps<StackParamList, Screens.PincodeSet>

/** Where a PIN is chosen: typed once, then again. */
export default function PincodeSet({ route, navigation }: Props) {
  const isChangingPin = !!route.params?.changePin
  const { t } = useTranslation()
  const account = useSelector(currentAccountSelector) ?? ''
  const choseToRestoreAccount = useSelector(choseToRestoreAccountSelector)
  const onboardingProps = useSelector(onboardingPropsSelector)
  const useExpandedBlocklist = useSelector((state) => state.app.pincodeUseExpandedBlocklist)

  // The old PIN is read at once, since the cache forgets it after five minutes.
  const [oldPin] = useState(() =>
    isChangingPin ? (getCachedPin(DEFAULT_CACHE_ACCOUNT) ?? '') : ''
  )
  const [pin1, setPin1] = useState('')
  const [pin2, setPin2] = useState('')
  const [errorText, setErrorText] = useState<string | null>(null)
  const [isVerifying, setIsVerifying] = useState(false)
  const isDone = useRef(false)

  const { step, totalSteps } = getOnboardingStepValues(Screens.PincodeSet, onboardingProps)
  useLayoutEffect(() => {
    navigation.setParams({ choseToRestoreAccount, registrationStep: { step, totalSteps } })
  }, [navigation, choseToRestoreAccount, step, totalSteps])

  useEffect(() => {
    if (useExpandedBlocklist) isOnBlocklist('0') // has the list loaded by the time that a PIN is typed
  }, [useExpandedBlocklist])

  // Who comes back to this screen chooses anew.
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        isDone.current = false
        setPin1('')
        setPin2('')
        setIsVerifying(false)
      }),
    [navigation]
  )

  const navigateToNextScreen = () => {
    if (isChangingPin) {
      navigateBack()
    } else {
      goToNextOnboardingScreen({ firstScreenInCurrentStep: Screens.PincodeSet, onboardingProps })
    }
  }

  const startAgain = (reason: 'Pin is invalid' | 'Pins do not match', text: string) => {
    AppAnalytics.track(OnboardingEvents.pin_invalid, { error: reason })
    if (isChangingPin) AppAnalytics.track(SettingsEvents.change_pin_new_pin_error)
    setPin1('')
    setPin2('')
    setIsVerifying(false)
    setErrorText(text)
  }

  const isPin1Valid = async (pin: string) =>
    isPinValid(pin) && !(useExpandedBlocklist && (await isOnBlocklist(pin)))

  const onChangePin1 = (pin: string) => {
    setPin1(pin)
    setErrorText(null)
  }

  const onCompletePin1 = async (pin: string) => {
    if (!(await isPin1Valid(pin))) {
      startAgain('Pin is invalid', t('pincodeSet.invalidPin'))
      return
    }
    setIsVerifying(true)
    if (isChangingPin) AppAnalytics.track(SettingsEvents.change_pin_new_pin_entered)
  }

  const onCompletePin2 = async (pin: string) => {
    if (isDone.current) return
    if (pin !== pin1) {
      startAgain('Pins do not match', t('pincodeSet.pinsDontMatch'))
      return
    }
    isDone.current = true
    if (isChangingPin) await changePin(pin)
    else if (await choosePin(pin)) AppAnalytics.track(OnboardingEvents.pin_set)
    else Logger.showMessage(t('pinChangeFailed'))
    navigateToNextScreen()
  }

  const changePin = async (newPin: string) => {
    if (await updatePin(account, oldPin, newPin)) {
      AppAnalytics.track(SettingsEvents.change_pin_new_pin_confirmed)
      Logger.showMessage(t('pinChanged'))
    } else {
      AppAnalytics.track(SettingsEvents.change_pin_new_pin_error)
      Logger.showMessage(t('pinChangeFailed'))
    }
  }

  const texts = isChangingPin
    ? { subtitle: isVerifying ? t('pincodeSet.verify') : t('pincodeSet.createNew') }
    : {
        title: isVerifying ? t('pincodeSet.onboardingConfirm') : t('pincodeSet.onboardingTitle'),
        subtitle: t('pincodeSet.onboardingSubtitle'),
      }

  return (
    <SafeAreaView style={isChangingPin ? styles.changePin : styles.onboarding}>
      <DevSkipButton onSkip={navigateToNextScreen} />
      <Pincode
        {...texts}
        errorText={errorText}
        pin={isVerifying ? pin2 : pin1}
        onChangePin={isVerifying ? setPin2 : onChangePin1}
        onCompletePin={isVerifying ? onCompletePin2 : onCompletePin1}
      />
    </SafeAreaView>
  )
}

let blocklist: PinBlocklist | undefined

async function isOnBlocklist(pin: string): Promise<boolean> {
  try {
    if (!blocklist) {
      const module = await import('src/pincode/PinBlocklist')
      blocklist = new module.PinBlocklist()
    }
    return blocklist.contains(pin)
  } catch (error) {
    // A browser that is offline can't load the list. That must not keep anybody from having a wallet.
    Logger.error('pincode/PincodeSet', 'Could not read the list of weak PINs', error)
    return false
  }
}

PincodeSet.navigationOptions = ({
  route,
}: {
  route: RouteProp<StackParamList, Screens.PincodeSet>
}): NativeStackNavigationOptions =>
  route.params?.changePin
    ? { ...nuxNavigationOptions, headerTitle: () => <HeaderTitleWithSubtitle /> }
    : {
        ...nuxNavigationOptionsOnboarding,
        headerTitle: () => <OnboardingTitle {...route.params} />,
      }

function OnboardingTitle({ choseToRestoreAccount, registrationStep }: PincodeSetParams) {
  const { t } = useTranslation()
  const isStepShown = registrationStep && !choseToRestoreAccount
  return (
    <HeaderTitleWithSubtitle
      title={t('pincodeSet.pin')}
      subTitle={isStepShown && t('registrationSteps', registrationStep)}
    />
  )
}

const HEADER_HEIGHT = 72

const styles = StyleSheet.create({
  onboarding: { flex: 1, paddingTop: HEADER_HEIGHT },
  changePin: { flex: 1, paddingTop: HEADER_HEIGHT, backgroundColor: Colors.white },
})
