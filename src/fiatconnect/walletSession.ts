import { type SiweConfig, SiweSession } from 'src/api/SiweSession'
import { getCicoTimeout } from 'src/fiatExchanges/getCicoTimeout'
import { getPassword } from 'src/pincode/authentication'
import { UNLOCK_DURATION } from 'src/web3/constants'
import { getKeychainAccounts } from 'src/web3/contracts'
import type { KeychainAccounts } from 'src/web3/KeychainAccounts'

const SESSION_DURATION_MS = 4 * 60 * 60 * 1000

function firstAccount(accounts: KeychainAccounts) {
  const [address] = accounts.getAccounts()
  const signingAccount = address && accounts.getSigningAccount(address)
  if (!signingAccount) throw new Error('Signing account not found')
  return { address, signingAccount }
}

/** Signs with the wallet's key, which may ask for the PIN. */
const getSiweSigningFunction = (accounts: KeychainAccounts) => async (message: string) => {
  const { address, signingAccount } = firstAccount(accounts)
  if (!accounts.isUnlocked(address)) {
    await accounts.unlock(address, await getPassword(address), UNLOCK_DURATION)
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
    accountAddress: firstAccount(accounts).address,
    sessionDurationMs: SESSION_DURATION_MS,
    loginUrl: `${baseUrl}/auth/login`,
    clockUrl: `${baseUrl}/clock`,
    timeout: getCicoTimeout(),
    sign: getSiweSigningFunction(accounts),
  })
}
