import { getLockableChainWallet } from 'src/chain/wallets'
import { KeychainAccounts } from 'src/web3/KeychainAccounts'
import { networkConfig } from 'src/web3/networkConfig'
import { createWalletClient, http } from 'viem'
import { privateKeyToAccount } from 'viem/accounts'
import { figure, medianTimes } from './measure'

const ROUNDS = 30
/** The browser's clock is too coarse for one. */
const PAYMENTS = 20
const PRIVATE_KEY = `0x${'5a'.repeat(32)}` as const
const PASSWORD = 'a0'.repeat(64)

/** How long the app's wallet takes to sign a payment, against the library that it signs with. */
export async function signing(): Promise<string> {
  const chain = networkConfig.evmChain.celo
  // Wallets ask their node for its chain before they sign. The network is no part of the figure.
  globalThis.fetch = async (_, request) => {
    const { id } = JSON.parse(String(request?.body))
    return Response.json({ jsonrpc: '2.0', id, result: `0x${chain.id.toString(16)}` })
  }
  const accounts = new KeychainAccounts()
  const { address } = await accounts.addAccount(PRIVATE_KEY, PASSWORD)
  const ours = getLockableChainWallet(accounts, chain, address)
  await accounts.unlock(address, PASSWORD, 0)
  const account = privateKeyToAccount(PRIVATE_KEY)
  const library = createWalletClient({ account, chain, transport: http() })

  const payment = {
    to: address,
    data: '0xa9059cbb',
    value: 1n,
    gas: 100_000n,
    maxFeePerGas: 10n ** 10n,
    maxPriorityFeePerGas: 1n,
    feeCurrency: networkConfig.celoTokenAddress,
    nonce: 1,
  }
  const signWith =
    (wallet: { signTransaction: (payment: never) => Promise<string> }) => async () => {
      for (let count = 0; count < PAYMENTS; count++) await wallet.signTransaction(payment as never)
    }
  const times = await medianTimes(ROUNDS, signWith(ours), signWith(library))
  return figure(`Signing ${PAYMENTS} payments, against viem alone`, ...times)
}
