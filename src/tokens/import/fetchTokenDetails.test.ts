/*
 * Checks what fetchTokenDetails makes of a contract's answers when these are overlong or hold
 * several words. Only readContract of the network's client is replaced, so the code under test
 * runs in full without a chain.
 */
import { publicClient } from 'src/chain/clients'
import { fetchTokenDetails } from 'src/tokens/import/fetchTokenDetails'
import { networkIdToNetwork } from 'src/web3/networks'
import { localToken } from 'testing/tokens'

const { networkId } = localToken('cUSD')

/** Has every contract of the network answer like this. */
const answerWith = (details: { symbol: string; name: string }) =>
  jest
    .spyOn(publicClient[networkIdToNetwork[networkId]], 'readContract')
    .mockImplementation(
      async ({ functionName }) =>
        ({ ...details, decimals: 18, balanceOf: 0n })[functionName as string] as never
    )

test.each([
  ['symbol', { symbol: 'S'.repeat(1_000_000), name: 'Coin' }],
  ['name', { symbol: 'COIN', name: 'N'.repeat(1_000_000) }],
])('a token with an endless %s is refused, and a symbol is one word', async (_, details) => {
  const address = `0x${'12'.repeat(20)}` as const
  const fetch = () =>
    fetchTokenDetails({ walletAddress: address, tokenAddress: address, networkId })
  // The symbol is cut at its first space, which drops the amount behind "COIN".
  answerWith({ symbol: 'COIN $1,000.00', name: 'Coin' })
  expect(await fetch()).toMatchObject({ symbol: 'COIN', name: 'Coin', balance: '0' })
  // Spying again on the same method replaces the former answers.
  answerWith(details)
  await expect(fetch()).rejects.toThrow()
})
