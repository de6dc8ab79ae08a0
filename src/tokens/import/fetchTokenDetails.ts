import { checked } from 'src/api/checked'
import * as schemas from 'src/api/schemas'
import { publicClient } from 'src/chain/clients'
import { inWholeTokens } from 'src/tokens/units'
import { Logger } from 'src/utils/Logger'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, BaseError, erc20Abi, getContract, TimeoutError } from 'viem'

const TAG = 'tokens/TokenImport'

/** What a token's own contract says of it, and how much of it the wallet holds. */
export async function fetchTokenDetails({
  walletAddress,
  tokenAddress,
  networkId,
}: {
  walletAddress: Address
  tokenAddress: Address
  networkId: NetworkId
}) {
  const client = publicClient[networkIdToNetwork[networkId]]
  const { read } = getContract({ abi: erc20Abi, address: tokenAddress, client })
  const [rawSymbol, decimals, rawName, rawBalance] = await Promise.all([
    read.symbol(),
    read.decimals(),
    read.name(),
    read.balanceOf([walletAddress]),
  ])
  // What any contract says is stored with every later change of the state.
  // A symbol stands behind amounts, where further words could name another one.
  const symbol = checked(schemas.name, rawSymbol, 'symbol').split(' ')[0]!
  const name = checked(schemas.name, rawName, 'name')
  const balance = inWholeTokens(rawBalance.toString(), decimals)
  Logger.info(TAG, `Wallet ${walletAddress} holds ${balance} ${symbol} (${name} = ${tokenAddress})`)
  return { address: tokenAddress, symbol, decimals, name, balance, networkId }
}

export type TokenDetails = Awaited<ReturnType<typeof fetchTokenDetails>>

export const isTimeout = (error: unknown): boolean =>
  error instanceof BaseError && !!error.walk((cause) => cause instanceof TimeoutError)
