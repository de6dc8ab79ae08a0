import type { BaseTransaction } from 'src/chain/types'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { Network } from 'src/web3/networks'
import type { Client } from 'viem'
import { estimateL1Fee } from 'viem/op-stack'

const TAG = 'chain/l1Fee'

/**
 * Stands for every amount. The fee follows the transaction's bytes, and an amount that was lowered to leave
 * room for the fee must not change it once more.
 */
const ANY_VALUE = 0x0123_4567_89ab_cdef_fen

/**
 * Optimism and Base charge, beside the gas, for writing a transaction to Ethereum. Nothing on the other
 * chains, and when it can't be read.
 */
export async function tryEstimateL1Fee(
  client: Client,
  { from, to, data }: BaseTransaction
): Promise<bigint | undefined> {
  const { chain } = client
  // Celo's definition names the oracle too, but it charges no such fee.
  if (!chain?.contracts?.gasPriceOracle || chain.id === networkConfig.evmChain[Network.Celo].id)
    return undefined
  try {
    return await estimateL1Fee(client, { chain, account: from, to, data, value: ANY_VALUE })
  } catch (error) {
    Logger.warn(TAG, 'Could not read the L1 data fee', error)
    return undefined
  }
}
