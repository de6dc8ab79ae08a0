import { storePinWithBiometry } from 'src/pincode/biometry'
import { getPasswordForPin } from 'src/pincode/password'
import { requestPincodeInput } from 'src/pincode/requestPincodeInput'
import { Logger } from 'src/utils/Logger'
import { movePhrase } from 'src/web3/secretChanges'

/**
 * For a PIN from behind biometry that doesn't open the wallet. Earlier versions changed the PIN step by step, and
 * whoever left the prompt for biometry had the key under the new PIN, but the phrase and biometry with the old one.
 * The user types the new one, and the rest follows. Gives the password.
 */
export async function finishPinChange(account: string, earlierPassword: string): Promise<string> {
  const pin = await requestPincodeInput()
  const password = await getPasswordForPin(pin)
  await movePhrase(account, earlierPassword, password)
  await storePinWithBiometry(pin).catch((error) =>
    Logger.warn('pincode/finishPinChange', 'Biometry could not be set up', error)
  )
  return password
}
