import { publicClient } from 'src/chain/clients'
import { prepareTransactions } from 'src/chain/prepareTransactions'
import { getSerializablePreparedTransaction } from 'src/chain/serializableTransactions'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import { jumpstartEscrowAbi as abi } from 'src/jumpstart/escrowAbi'
import { wasTakenBack } from 'src/jumpstart/reclaim/wasTakenBack'
import type { EscrowClaimStatus } from 'src/jumpstart/types'
import type { TokenInfo } from 'src/tokens/types'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { Logger } from 'src/utils/Logger'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, encodeFunctionData, type Hex, parseEventLogs } from 'viem'

const TAG = 'send/saga'

/** Finds the one deposit that this transaction made, and whether it was claimed. Fails while it isn't mined. */
async function fetchClaimStatus(
  escrow: Address,
  networkId: NetworkId,
  hash: Hex
): Promise<EscrowClaimStatus> {
  const client = publicClient[networkIdToNetwork[networkId]]
  const { logs } = await client.getTransactionReceipt({ hash })
  const [deposit, ...others] = parseEventLogs({ abi, eventName: 'ERC20Deposited', logs })
  if (!deposit || others.length > 0) throw new Error('Unexpected number of matching logs')
  const { beneficiary, index } = deposit.args
  Logger.debug(TAG, 'Decoded event', { beneficiary, index: Number(index) })

  const [, , , claimed] = await client.readContract({
    address: escrow,
    abi,
    functionName: 'erc20Claims',
    args: [beneficiary, index],
  })
  Logger.debug(TAG, `Reward deposited in ${hash} ${claimed ? 'was' : 'was NOT'} claimed`)
  return { beneficiary, index: Number(index), claimed }
}

/** Whether a deposit is gone, and if not the transaction that takes it back from the escrow that it went to. */
export async function prepareReclaim(
  deposit: TokenTransfer,
  walletAddress: Address,
  feeCurrencies: TokenInfo[]
): Promise<{
  claimed: boolean
  isTakenBack?: boolean
  preparedTransaction?: SerializablePreparedTransaction
}> {
  const escrow = deposit.address as Address
  const { beneficiary, index, claimed } = await fetchClaimStatus(
    escrow,
    deposit.networkId,
    deposit.transactionHash as Hex
  )
  if (claimed) return { claimed, isTakenBack: await wasTakenBack(deposit, beneficiary) }

  const data = encodeFunctionData({
    abi,
    functionName: 'reclaimERC20',
    args: [beneficiary, BigInt(index)],
  })
  const result = await prepareTransactions({
    feeCurrencies,
    baseTransactions: [{ from: walletAddress, to: escrow, value: 0n, data }],
    origin: 'jumpstart-claim',
  })
  if (result.type !== 'possible') throw new Error('Not enough balance for gas')
  return {
    claimed,
    preparedTransaction: getSerializablePreparedTransaction(result.transactions[0]!),
  }
}
