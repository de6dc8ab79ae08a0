import { publicClient } from 'src/chain/clients'
import { erc20Allowance } from 'src/chain/erc20Allowance'
import { erc20Balance } from 'src/chain/erc20Balance'
import type { Payment } from 'src/chain/payments'
import { tryPayments } from 'src/chain/tryOut'
import type { BaseTransaction } from 'src/chain/types'
import { positionsWithBalanceSelector } from 'src/positions/selectors'
import type { Position } from 'src/positions/types'
import { currentState } from 'src/store/currentStore'
import { tokensListSelector } from 'src/tokens/selectors'
import { Logger } from 'src/utils/Logger'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import type { Trial } from 'src/walletConnect/types'
import { type Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, erc20Abi } from 'viem'

const TAG = 'WalletConnect/tryRequest'

/** Gives nothing when the node can't: then the sheet has the call's own word, and a warning. */
export async function tryRequest(
  transaction: BaseTransaction,
  networkId: NetworkId
): Promise<Trial | undefined> {
  const network = networkIdToNetwork[networkId]
  try {
    const [tried, callsHolder] = await Promise.all([
      tryPayments(transaction, networkId),
      isHolder(transaction, network),
    ])
    const payments = [...tried, ...(await rightsToMore(tried, transaction, network))]
    if (payments.length > MOST_PAYMENTS) return { payments, callsHolder }
    const tokens = tokensListSelector(currentState(), [networkId])
    const withDecimals = async (payment: Payment) => {
      const { token, isCollectible } = payment
      const isKnown = !token || isCollectible || tokens.some(({ address }) => address === token)
      return isKnown ? payment : { ...payment, decimals: await readDecimals(token, network) }
    }
    return { payments: await Promise.all(payments.map(withDecimals)), callsHolder }
  } catch (error) {
    Logger.warn(TAG, "Failed to try out a dapp's transaction", error)
    return undefined
  }
}

/** A contract may know a trial from the payment itself, and then take all that it has a right to. */
async function rightsToMore(payments: Payment[], { to, from }: BaseTransaction, network: Network) {
  const rightTo = async ({ token, amount }: Payment): Promise<Payment[]> => {
    if (!to || !token) return []
    const right = await erc20Allowance(network, token as Address, from, to).catch(() => 0n)
    const isMore = right > BigInt(amount)
    return isMore ? [{ token, amount: `${right}`, payee: to.toLowerCase(), isAllowance: true }] : []
  }
  const taken = payments.filter((each) => !each.comes && !each.isAllowance && !each.isCollectible)
  return (await Promise.all(taken.map(rightTo))).flat()
}

/** Only tokens have some. */
const readDecimals = (contract: string, network: Network) =>
  publicClient[network]
    .readContract({ address: contract as Address, abi: erc20Abi, functionName: 'decimals' })
    .catch(() => undefined)

/**
 * Whether the called contract holds something of the owner's, by its own word or by the list of positions. A token
 * doesn't count: the trial tells what leaves and comes of it.
 */
async function isHolder({ to, from }: BaseTransaction, network: Network) {
  if (!to) return false
  const isCalled = ({ type, address }: Position) =>
    type === 'contract-position' && address.toLowerCase() === to.toLowerCase()
  if (positionsWithBalanceSelector(currentState()).some(isCalled)) return true
  const held = await erc20Balance(network, to, from).catch(() => 0n) // most don't know the question
  return held > 0n && (await readDecimals(to, network)) === undefined
}
