/*
 * Makes a new viem client at each call, for reading from the given network's chain over HTTP.
 */
import type { Network } from 'src/transactions/types'
import { networkConfig } from 'src/web3/networkConfig'
import { createPublicClient, http } from 'viem'

export const readClient = (network: Network) =>
  createPublicClient({
    chain: networkConfig.evmChain[network],
    transport: http(networkConfig.alchemyRpcUrl[network]),
  })
