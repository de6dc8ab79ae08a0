import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import AccountErrorScreen from 'src/account/AccountErrorScreen'
import {
  cancelCreateOrRestoreAccount,
  setPincodeSuccess,
  startStoreWipeRecovery,
} from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import Dialog from 'src/components/Dialog'
import { importStoredWallet } from 'src/import/actions'
import { isRestoringSelector } from 'src/import/selectors'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { openFoundWallet } from 'src/pincode/findWallet'
import { useDispatch, useSelector } from 'src/store/hooks'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const TAG = 'StoreWipeRecoveryScreen'

/** The keys are still here, but the app has lost its state: the PIN brings the wallet back. */
export default function StoreWipeRecoveryScreen() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isRestoring = useSelector(isRestoringSelector)
  const [isAskingForOthers, setIsAskingForOthers] = useState(false)

  const openWallet = async () => {
    try {
      const { account, isBiometryOn } = await openFoundWallet()
      dispatch(startStoreWipeRecovery(account))
      if (isBiometryOn) dispatch(setPincodeSuccess(PincodeType.PhoneAuth))
      dispatch(importStoredWallet())
    } catch (error) {
      Logger.error(`${TAG}@openWallet`, 'PIN error', ensureError(error))
    }
  }

  const leaveWallet = () => {
    setIsAskingForOthers(false)
    dispatch(cancelCreateOrRestoreAccount())
    navigate(Screens.Welcome)
  }

  return (
    <>
      <AccountErrorScreen
        title={t('walletOnDevice.title')}
        description={t('walletOnDevice.body')}
        buttonLabel={t('storeRecoveryButton')}
        onPress={openWallet}
        secondaryButtonLabel={t('walletOnDevice.others')}
        onPressSecondary={() => setIsAskingForOthers(true)}
        isBusy={isRestoring}
        testID="StoreWipeRecovery"
      />
      <Dialog
        isVisible={isAskingForOthers}
        title={t('walletOnDevice.othersTitle')}
        actionText={t('continue')}
        actionPress={leaveWallet}
        secondaryActionText={t('goBack')}
        secondaryActionPress={() => setIsAskingForOthers(false)}
        testID="StoreWipeRecovery/Others"
      >
        {t('walletOnDevice.othersBody')}
      </Dialog>
    </>
  )
}

StoreWipeRecoveryScreen.navigationOptions = noHeaderGestureDisabled
