import { erc20Balance } from 'src/chain/erc20Balance'
import { erc20Decimals } from 'src/chain/erc20Decimals'
import type { Payment } from 'src/chain/payments'
import { rightsOf } from 'src/chain/rightsOf'
import { tryPayments } from 'src/chain/tryOut'
import type { BaseTransaction } from 'src/chain/types'
import { positionsWithBalanceSelector } from 'src/positions/selectors'
import type { Position } from 'src/positions/types'
import { currentState } from 'src/store/currentStore'
import { isHeld } from 'src/tokens/facts'
import { tokensListSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { Logger } from 'src/utils/Logger'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import type { Trial } from 'src/walletConnect/types'
import { type Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import type { Address } from 'viem'

const TAG = 'WalletConnect/tryRequest'

/** Gives nothing when the node can't: then the sheet has the call's own word, and a warning. */
export async function tryRequest(
  transaction: BaseTransaction,
  networkId: NetworkId
): Promise<Trial | undefined> {
  const network = networkIdToNetwork[networkId]
  try {
    const tokens = tokensListSelector(currentState(), [networkId])
    const [tried, rights, callsHolder] = await Promise.all([
      tryPayments(transaction, networkId),
      rightsOfCalled(transaction, tokens, network).catch(() => []), // the sheet says that there may be some
      isHolder(transaction, network),
    ])
    const isMore = ({ token, amount }: Payment) =>
      !tried.some(
        (each) => each.token === token && !each.comes && BigInt(each.amount) >= BigInt(amount)
      )
    const payments = [...rights.filter(isMore), ...tried]
    if (payments.length > MOST_PAYMENTS) return { payments, callsHolder }
    const withDecimals = async (payment: Payment) => {
      const { token, isCollectible } = payment
      const isKnown = !token || isCollectible || tokens.some(({ address }) => address === token)
      return isKnown ? payment : { ...payment, decimals: await erc20Decimals(network, token) }
    }
    return { payments: await Promise.all(payments.map(withDecimals)), callsHolder }
  } catch (error) {
    Logger.warn(TAG, "Failed to try out a dapp's transaction", error)
    return undefined
  }
}

/** A contract may know a trial from the payment itself, and then take all that it has a right to. */
async function rightsOfCalled(
  { to, from }: BaseTransaction,
  tokens: TokenInfo[],
  network: Network
) {
  const held = tokens.filter(isHeld).flatMap(({ address }) => (address as Address) ?? [])
  if (!to || !held.length) return []
  const rights = await rightsOf(to, from, held, network)
  return held.flatMap((token, index): Payment[] => {
    const amount = `${rights[index]}`
    return amount === '0'
      ? []
      : [{ token, amount, payee: to.toLowerCase(), isAllowance: true, isEarlier: true }]
  })
}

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
  return held > 0n && (await erc20Decimals(network, to)) === undefined
}
