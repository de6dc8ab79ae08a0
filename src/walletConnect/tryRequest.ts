import { erc20Balance } from 'src/chain/erc20Balance'
import { tryPayments } from 'src/chain/tryOut'
import type { BaseTransaction } from 'src/chain/types'
import { positionsWithBalanceSelector } from 'src/positions/selectors'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import type { Trial } from 'src/walletConnect/types'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'

const TAG = 'WalletConnect/tryRequest'

/** Gives nothing when the node can't: then the sheet has the call's own word, and a warning. */
export async function tryRequest(
  transaction: BaseTransaction,
  networkId: NetworkId
): Promise<Trial | undefined> {
  try {
    const [payments, callsHolder] = await Promise.all([
      tryPayments(transaction, networkId),
      isHolder(transaction, networkId),
    ])
    return { payments, callsHolder }
  } catch (error) {
    Logger.warn(TAG, "Failed to try out a dapp's transaction", error)
    return undefined
  }
}

/** Whether the owner has something in the called contract, by its own word or by the list of positions. */
async function isHolder({ to, from }: BaseTransaction, networkId: NetworkId) {
  if (!to) return false
  const positions = positionsWithBalanceSelector(currentState())
  if (positions.some(({ address }) => address.toLowerCase() === to.toLowerCase())) return true
  // Most contracts don't know the question.
  const held = await erc20Balance(networkIdToNetwork[networkId], to, from).catch(() => 0n)
  return held > 0n
}
