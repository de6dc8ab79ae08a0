import { checkPin } from 'src/pincode/checkPin'
import { getPasswordForPin } from 'src/pincode/password'
import { getKeychainAccounts } from 'src/web3/contracts'
import { walletsOpenedBy } from 'src/web3/storedPhrases'

/** The wallet that a PIN opens: of several with the same PIN that which was in use last, or the newest. */
export async function findWallet(pin: string): Promise<string | undefined> {
  const opened = await walletsOpenedBy(await getPasswordForPin(pin))
  const accounts = (await getKeychainAccounts()).getAccounts().reverse()
  for (const account of new Set([...opened.map(({ address }) => address), ...accounts])) {
    // A PIN that was replaced may still open a phrase that was set aside, so the key decides. A wallet that has
    // lost its key comes back by the phrase.
    if (!accounts.includes(account) || (await checkPin(pin, account))) return account
  }
  return undefined
}
