import { setPincodeSuccess } from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import { getPincode } from 'src/pincode/authentication'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { updatePin } from 'src/pincode/updatePin'
import { currentState, dispatch } from 'src/store/currentStore'
import { currentAccountSelector } from 'src/web3/selectors'

/**
 * The PIN of a new wallet. A wallet that is still being made takes up the one that is remembered. One that is
 * there already, since the user has come back from a later step, changes to it; false when that fails.
 */
export async function choosePin(pin: string): Promise<boolean> {
  dispatch(setPincodeSuccess(PincodeType.CustomPin))
  const account = currentAccountSelector(currentState())
  if (account) {
    const earlierPin = await getPincode().catch(() => '')
    return (await updatePin(account, earlierPin, pin)) === true
  }
  await rememberPin(pin)
  return true
}
