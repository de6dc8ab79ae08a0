import { ErrorMessages } from 'src/alert/ErrorMessages'
import { type SiweConfig, SiweSession } from 'src/api/SiweSession'
import { getCicoTimeout } from 'src/fiatExchanges/getCicoTimeout'
import { getPassword } from 'src/pincode/authentication'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { currentState } from 'src/store/currentStore'
import { UNLOCK_DURATION } from 'src/web3/constants'
import { getKeychainAccounts } from 'src/web3/contracts'
import type { KeychainAccounts } from 'src/web3/KeychainAccounts'
import { walletAddressSelector } from 'src/web3/selectors'

const SESSION_DURATION_MS = 4 * 60 * 60 * 1000

/** The keychain may hold wallets that were in use before. */
function accountInUse(accounts: KeychainAccounts) {
  const address = walletAddressSelector(currentState())
  const signingAccount = address && accounts.getSigningAccount(address)
  if (!signingAccount) throw new Error('Signing account not found')
  return { address, signingAccount }
}

/** Asks for the PIN unless it is cached. An error for the user to read says that they have refused it. */
const getPasswordOrTell = (address: string) =>
  getPassword(address).catch((error) => {
    throw isPinInputCancelled(error) ? new Error(ErrorMessages.PIN_INPUT_CANCELED) : error
  })

/** Signs with the wallet's key, which may ask for the PIN. */
export const getSiweSigningFunction = (accounts: KeychainAccounts) => async (message: string) => {
  const { address, signingAccount } = accountInUse(accounts)
  if (!accounts.isUnlocked(address)) {
    await accounts.unlock(address, await getPasswordOrTell(address), UNLOCK_DURATION)
  }
  return signingAccount.signMessage({ message })
}

/** The wallet's session with a provider or the KYC backend. It signs in with its first request. */
export async function createWalletSession(
  baseUrl: string,
  config: Pick<SiweConfig, 'chainId' | 'headers'>
) {
  const accounts = await getKeychainAccounts()
  return new SiweSession({
    ...config,
    accountAddress: accountInUse(accounts).address,
    sessionDurationMs: SESSION_DURATION_MS,
    loginUrl: `${baseUrl}/auth/login`,
    clockUrl: `${baseUrl}/clock`,
    timeout: getCicoTimeout(),
    sign: getSiweSigningFunction(accounts),
  })
}
