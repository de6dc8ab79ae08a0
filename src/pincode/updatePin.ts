import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { storePinWithBiometry } from 'src/pincode/biometry'
import { clearPasswordCaches } from 'src/pincode/PasswordCache'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { moveToPin } from 'src/web3/secretChanges'

const TAG = 'pincode/authentication@updatePin'

/** True tells that the new PIN counts; otherwise the old one does. */
export async function updatePin(
  account: string,
  oldPin: string,
  newPin: string
): Promise<boolean | undefined> {
  try {
    const isOldPinRight = await moveToPin(account, oldPin, newPin)
    if (!isOldPinRight) return undefined
  } catch (error) {
    Logger.error(TAG, 'Error updating pin', error)
    clearPasswordCaches()
    return false
  }
  if (pincodeTypeSelector(currentState()) === PincodeType.PhoneAuth) {
    await storePinWithBiometry(newPin).catch((error) =>
      Logger.warn(TAG, 'The new PIN must be typed: biometry could not be set up', error)
    )
  }
  return true
}
