import { readApproval } from 'src/chain/checkTaken'
import { publicClient } from 'src/chain/clients'
import { erc20Allowance } from 'src/chain/erc20Allowance'
import { changesOf, type Payment, sumPayments } from 'src/chain/payments'
import type { BaseTransaction } from 'src/chain/types'
import { Logger } from 'src/utils/Logger'
import { getTokenId } from 'src/web3/getTokenId'
import { Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import {
  type Address,
  BaseError,
  encodeFunctionData,
  erc20Abi,
  type Log,
  maxUint96,
  RpcRequestError,
  withRetry,
} from 'viem'
import { simulateBlocks } from 'viem/actions'

const TAG = 'chain/tryOut'

interface TokenUnits {
  tokenId: string
  /** In the token's smallest unit. */
  units: bigint
}

/** What the owner of the wallet has agreed to. */
export interface Bargain {
  networkId: NetworkId
  owner: Address
  /** The most that may leave the wallet. */
  gives?: TokenUnits[]
  /** The least that must come. */
  gets?: TokenUnits[]
}

/** A node may not have heard of money that another one knows of. In ms. */
const LAG = { retryCount: 2, delay: 1000 }

interface Approval {
  token: Address
  spender: Address
}

/**
 * What the events of a transaction mean for the owner. An approval counts, whoever was called, when the spender may take
 * more than before.
 *
 * @param asked approvals that are known
 */
async function changesBy(
  transaction: BaseTransaction,
  owner: Address,
  logs: Log[] | undefined,
  network: Network,
  asked: Approval[] = []
) {
  const mayTake = ({ token, payee }: Payment, blockTag?: 'pending') =>
    erc20Allowance(network, token as Address, owner, payee as Address, blockTag)
  const isNew = async (change: Payment) => {
    const isAsked = ({ token, spender }: Approval) =>
      change.token === token.toLowerCase() && change.payee === spender.toLowerCase()
    if (change.isAllowance && asked.some(isAsked)) return false
    if (!change.maybeOnlyUsed) return true
    const before = await mayTake(change, 'pending').catch(() => mayTake(change).catch(() => 0n))
    return BigInt(change.amount) > before
  }
  const changes = changesOf(logs, transaction, owner)
  const areNew = await Promise.all(changes.map(isNew))
  return changes.filter((_, index) => areNew[index])
}

class FailedTrial extends Error {}

type Simulation = Parameters<typeof simulateBlocks>[1]['blocks'][number]

const simulate = (network: Network, simulation: Simulation, blockTag?: 'pending') =>
  withRetry(
    async () => {
      const [block] = await simulateBlocks(publicClient[network], {
        blockTag,
        blocks: [simulation],
        traceTransfers: true,
      })
      const failed = block!.calls.find(({ status }) => status === 'failure')
      if (failed) throw new FailedTrial('The transactions would fail', { cause: failed.error })
      return block!.calls
    },
    { ...LAG, shouldRetry: ({ error }) => error instanceof FailedTrial }
  )

/**
 * Has a node try out, in turn, what a service has built, and throws when it takes more from the owner or brings less
 * than was agreed.
 *
 * @returns the gas that each transaction has used, unless the node can't tell
 */
export async function tryOut(transactions: BaseTransaction[], bargain: Bargain) {
  const network = networkIdToNetwork[bargain.networkId]
  // The wallet signs for its owner, whatever sender the service has named.
  const calls = transactions.map(({ to, data, value, gas }) => ({
    from: bargain.owner,
    ...{ to, data, value, gas },
  }))
  const approvals = approvalsIn(transactions)
  const questions = approvals.map(({ token, spender }) => ({
    from: bargain.owner,
    to: token,
    data: encodeFunctionData({
      abi: erc20Abi,
      functionName: 'allowance',
      args: [bargain.owner, spender],
    }),
  }))
  // Who lacks the native coin for it still wants to know what it costs.
  const stateOverrides = [{ address: bargain.owner, balance: maxUint96 }]
  const simulation = { calls: [...calls, ...questions], stateOverrides }

  try {
    const answers = await simulate(network, simulation)
    const outcomes = answers.splice(0, transactions.length)
    const changesOfEach = outcomes.map(({ logs }, index) =>
      changesBy(transactions[index]!, bargain.owner, logs, network, approvals)
    )
    checkBargain(
      bargain,
      (await Promise.all(changesOfEach)).map((changes, index) => ({
        changes,
        isApproval: !!readApproval(transactions[index]!),
      })),
      approvals.map(({ token }, index) => ({ token, units: BigInt(answers[index]!.data) }))
    )
    // A transaction on Arbitrum also pays with gas for its bytes, which a trial leaves out.
    return network === Network.Arbitrum ? undefined : outcomes.map(({ gasUsed }) => gasUsed)
  } catch (error) {
    if (!isUnknownMethod(error)) throw error
    Logger.warn(TAG, `The node of ${network} tries nothing out`, error)
    return undefined
  }
}

/** Has a node try a transaction out, and tells what its sender would pay and get by it; throws when the node can't. */
export async function tryPayments(transaction: BaseTransaction, networkId: NetworkId) {
  const { from, to, data, value, gas } = transaction
  const calls = [{ from, to, data, value, gas }]
  const network = networkIdToNetwork[networkId]
  // Dapps ask for a payment right after its approval, which may still wait for its block.
  const [outcome] = await simulate(network, { calls }, 'pending').catch(() =>
    simulate(network, { calls })
  )
  const changes = await changesBy(transaction, from, outcome!.logs, network)
  return sumPayments(changes.filter(({ amount }) => amount !== '0'))
}

/** Nodes say so in many words. One that is busy may name the method, too. */
function isUnknownMethod(error: unknown) {
  if (!(error instanceof BaseError)) return false
  const answer = error.walk((cause) => cause instanceof RpcRequestError) as RpcRequestError | null
  return (
    !!answer &&
    ([-32601, -32004].includes(answer.code) ||
      /(unsupported|unknown|\bnot\b).*method|method.*\bnot\b/i.test(answer.details))
  )
}

/** The last for each spender counts: some tokens want the one before set to zero first. */
function approvalsIn(transactions: BaseTransaction[]) {
  const approvals = new Map<string, Approval>()
  for (const transaction of transactions) {
    const { spender } = readApproval(transaction) ?? {}
    if (spender) approvals.set(transaction.to + spender, { token: transaction.to, spender })
  }
  return [...approvals.values()]
}

interface Outcome {
  isApproval: boolean
  changes: Payment[]
}

/** @param approved what can still be taken afterwards, and counts as taken */
function checkBargain(
  { networkId, gives = [], gets = [] }: Bargain,
  outcomes: Outcome[],
  approved: { token: Address; units: bigint }[]
) {
  /** What the owner has more of in the end, or less. */
  const changes = new Map<string, bigint>()
  const add = (address: string | undefined, units: bigint) => {
    const tokenId = getTokenId(networkId, address?.toLowerCase())
    changes.set(tokenId, (changes.get(tokenId) ?? 0n) + units)
  }
  for (const { isApproval, changes: found } of outcomes) {
    let isAsked = isApproval
    for (const change of found) {
      if (change.isAllowance) throw new Error('The transactions approve more than was asked')
      if (!change.comes && change.isCollectible) {
        throw new Error('The transactions give a collectible away')
      }
      add(change.token, BigInt(change.amount) * (change.comes ? 1n : -1n))
      isAsked = true
    }
    // Not even a claim: maybe a permission that no event tells of.
    if (!isAsked) throw new Error('The transactions do more than was asked')
  }
  for (const { token, units } of approved) add(token, -units)

  for (const [tokenId, change] of changes) {
    const most = gives.reduce((sum, one) => sum + (one.tokenId === tokenId ? one.units : 0n), 0n)
    // Shares grow meanwhile, and are rounded to what they are worth.
    if (-change > most + most / 1000n) {
      throw new Error('The transactions take more than was asked')
    }
  }
  if (gets.some(({ tokenId, units }) => (changes.get(tokenId) ?? 0n) < units)) {
    throw new Error('The transactions bring less than was promised')
  }
}
