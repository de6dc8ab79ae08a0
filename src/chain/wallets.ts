import { getTransport } from 'src/chain/clients'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'
import type { KeychainAccounts } from 'src/web3/KeychainAccounts'
import { unlock } from 'src/web3/secretChanges'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, select } from 'typed-redux-saga'
import { type Chain, createClient, type LocalAccount, type WalletActions } from 'viem'
import { signMessage, signTransaction, signTypedData } from 'viem/actions'

const TAG = 'web3/contracts'

/** What the app has a wallet do. The library's ready-made one would bring all that a chain can be asked. */
type Signing = Pick<
  WalletActions<Chain, LocalAccount>,
  'signMessage' | 'signTransaction' | 'signTypedData'
>

/** Signs on one chain with the user's key, as long as the account is unlocked. */
export type ChainWallet = ReturnType<typeof getLockableChainWallet>

/** Made once per chain and kind of transport; the app restarts when the account is removed. */
const wallets = new Map<Chain, ChainWallet>()
const appWallets = new Map<Chain, ChainWallet>()

export function getLockableChainWallet(
  accounts: KeychainAccounts,
  chain: Chain,
  address: string,
  useApp = false
) {
  Logger.debug(`${TAG}@getLockableChainWallet`, `Making a wallet for ${address} on ${chain.name}`)
  const account = accounts.getSigningAccount(address)
  if (!account) {
    throw new Error(`Account ${address} not found in KeychainAccounts`)
  }
  const transport = getTransport({ chain, useApp })
  const client = createClient({ account, chain, transport })
  const signing: Signing = {
    signMessage: (parameters) => signMessage(client, parameters),
    signTransaction: (parameters) => signTransaction(client, parameters),
    signTypedData: (parameters) => signTypedData(client, parameters),
  }
  return Object.assign(client, signing, {
    /** False for a wrong password. @param duration in seconds. */
    unlockAccount: (password: string, duration: number) =>
      unlock(account.address, password, duration),
  })
}

/** The wallet of the current account, through the relay that pays the gas when `useApp` is set. */
export function* getChainWallet(chain: Chain, useApp = false) {
  const cache = useApp ? appWallets : wallets
  const cached = cache.get(chain)
  if (cached) {
    return cached
  }
  const address = yield* select(walletAddressSelector)
  if (!address) {
    throw new Error('Wallet address not found')
  }
  const accounts = yield* call(getKeychainAccounts)
  const wallet = getLockableChainWallet(accounts, chain, address, useApp)
  Logger.debug(TAG, `Initialized wallet with account: ${wallet.account.address}`)
  cache.set(chain, wallet)
  return wallet
}
