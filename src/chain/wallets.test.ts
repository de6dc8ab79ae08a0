import { getLockableChainWallet } from 'src/chain/wallets'
import { getKeychainAccounts } from 'src/web3/contracts'
import { networkConfig } from 'src/web3/networkConfig'
import { Network } from 'src/web3/networks'
import { verifyTypedData } from 'viem'
import 'testing/store'

test('a wallet signs typed data for as long as it is unlocked', async () => {
  const accounts = await getKeychainAccounts()
  const { address } = await accounts.addAccount(`0x${'1a'.repeat(32)}`, 'password')
  const chain = networkConfig.evmChain[Network.Celo]
  const wallet = getLockableChainWallet(accounts, chain, address)
  const data = {
    domain: { name: 'Votes' },
    types: { Vote: [{ name: 'choice', type: 'string' }] },
    primaryType: 'Vote',
    message: { choice: 'yes' },
  } as const
  const locked = 'authentication needed: password or unlock'

  await expect(wallet.signTypedData(data)).rejects.toThrow(locked)
  expect(await wallet.unlockAccount('other password', 600)).toBe(false)
  await expect(wallet.signTypedData(data)).rejects.toThrow(locked)
  expect(await wallet.unlockAccount('password', 600)).toBe(true)
  const signature = await wallet.signTypedData(data)
  expect(await verifyTypedData({ ...data, address: wallet.account.address, signature })).toBe(true)
})
