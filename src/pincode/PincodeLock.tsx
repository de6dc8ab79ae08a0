import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { appUnlock } from 'src/app/actions'
import { background } from 'src/images/Images'
import { getPincodeWithBiometry } from 'src/pincode/biometry'
import { checkPin } from 'src/pincode/checkPin'
import Pincode from 'src/pincode/Pincode'
import { useBiometryKey } from 'src/pincode/useBiometryKey'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { currentAccountSelector } from 'src/web3/selectors'

/** Covers the locked app until its owner proves to be there. */
export default function PincodeLock() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const account = useSelector(currentAccountSelector)
  const pincodeType = useSelector(pincodeTypeSelector)
  const [pin, setPin] = useState('')
  const [errorText, setErrorText] = useState<string | null>(null)
  const isWrong = errorText === t(ErrorMessages.INCORRECT_PIN)

  const unlock = async (typedPin: string) => {
    if (!account) {
      throw new Error('Attempting to unlock pin before account initialized')
    }
    if (await checkPin(typedPin, account)) {
      dispatch(appUnlock())
    } else {
      setPin('')
      setErrorText(t(ErrorMessages.INCORRECT_PIN))
    }
  }

  const onCompletePin = (typedPin: string) =>
    unlock(typedPin).catch((error) => {
      Logger.error('pincode/PincodeLock', 'Could not check the PIN', error, true)
      setErrorText(t('accountUnlockFailed'))
    })

  const isBiometryOn = pincodeType === PincodeType.PhoneAuth
  const onBiometryPress = useBiometryKey(
    isBiometryOn ? getPincodeWithBiometry : undefined,
    onCompletePin
  )
  const [isFirstScan, setIsFirstScan] = useState(!!onBiometryPress)
  useOnMount(() => void onBiometryPress?.().then(() => setIsFirstScan(false)))

  if (isFirstScan) {
    return (
      <Image
        testID="BackgroundImage"
        source={background}
        resizeMode="cover"
        style={styles.background}
      />
    )
  }
  return (
    <SafeAreaView style={styles.container}>
      <Pincode
        title={t('confirmPin.title')}
        subtitle={isWrong && !onBiometryPress ? t('pinLostForeverMessage') : undefined}
        errorText={errorText}
        pin={pin}
        onChangePin={setPin}
        onCompletePin={onCompletePin}
        onBiometryPress={onBiometryPress}
      />
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  background: { width: '100%', height: '100%' },
  container: { flex: 1, backgroundColor: Colors.white },
})
