import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AuthenticationEvents } from 'src/analytics/Events'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { checkPin } from 'src/pincode/checkPin'
import Pincode from 'src/pincode/Pincode'
import type { PinObjection } from 'src/pincode/types'
import { useBiometryKey } from 'src/pincode/useBiometryKey'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { currentAccountSelector } from 'src/web3/selectors'

/** Asks for the PIN. It stays open: whoever asked closes it. */
export default function PincodeEnter({
  route,
}: NativeStackScreenProps<StackParamList, Screens.PincodeEnter>) {
  const { onSuccess, onCancel, withVerification, account, onShow, judgePin, readPin } = route.params
  const { t } = useTranslation()
  const currentAccount = useSelector(currentAccountSelector)
  const [pin, setPin] = useState('')
  const [objection, setObjection] = useState<PinObjection>({})
  const isAccepted = useRef(false)

  useEffect(() => {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_input_start)
    SentryTransactionHub.startTransaction(SentryTransaction.pincode_enter)
    return () => SentryTransactionHub.giveUpTransaction(SentryTransaction.pincode_enter)
  }, [])

  // A newer request opens the screen anew, which cancels this one.
  useOnMount(() => {
    onShow?.()
    return () => {
      if (!isAccepted.current) onCancel?.()
    }
  })

  const onChangePin = (newPin: string) => {
    setPin(newPin)
    setObjection(({ errorText, ...texts }) => texts)
  }

  const onCorrectPin = (correctPin: string) => {
    isAccepted.current = true
    if (onSuccess) {
      AppAnalytics.track(AuthenticationEvents.get_pincode_with_input_complete)
      onSuccess(correctPin)
      SentryTransactionHub.finishTransaction(SentryTransaction.pincode_enter)
    }
  }

  const onWrongPin = (reason: PinObjection) => {
    setPin('')
    setObjection(reason)
    if (reason.errorText) {
      AppAnalytics.track(AuthenticationEvents.get_pincode_with_input_error)
    }
  }

  const findObjection = async (typedPin: string): Promise<PinObjection | null> => {
    const accountToCheck = currentAccount ?? account
    if (withVerification && accountToCheck) {
      const isCorrect = await checkPin(typedPin, accountToCheck)
      return isCorrect
        ? null
        : { subtitle: t('pinLostForeverMessage'), errorText: t(ErrorMessages.INCORRECT_PIN) }
    }
    return judgePin ? judgePin(typedPin) : null
  }

  const onPressConfirm = async (typedPin: string) => {
    try {
      const reason = await findObjection(typedPin)
      reason ? onWrongPin(reason) : onCorrectPin(typedPin)
    } catch (error) {
      // The typed PIN stays, so that the user can delete its last digit and type it again for another try.
      Logger.error('pincode/PincodeEnter', 'Could not check the PIN', error, true)
      setObjection((earlier) => ({ ...earlier, errorText: t('accountUnlockFailed') }))
    }
  }

  const onBiometryPress = useBiometryKey(readPin, onPressConfirm)

  return (
    <SafeAreaView style={styles.container} edges={['bottom']}>
      <Pincode
        title={t('confirmPin.title')}
        {...objection}
        subtitle={onBiometryPress ? undefined : objection.subtitle}
        pin={pin}
        onChangePin={onChangePin}
        onCompletePin={onPressConfirm}
        onBiometryPress={onBiometryPress}
      />
    </SafeAreaView>
  )
}

PincodeEnter.navigationOptions = {
  ...headerWithBackButton,
  gestureEnabled: false,
} satisfies NativeStackNavigationOptions

const styles = StyleSheet.create({
  container: { flex: 1 },
})
