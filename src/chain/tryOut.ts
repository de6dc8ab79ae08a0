import { readApproval } from 'src/chain/checkTaken'
import { publicClient } from 'src/chain/clients'
import type { BaseTransaction } from 'src/chain/types'
import { Logger } from 'src/utils/Logger'
import { getTokenId } from 'src/web3/getTokenId'
import { Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import {
  type Address,
  BaseError,
  encodeFunctionData,
  erc20Abi,
  isAddressEqual,
  type Log,
  maxUint96,
  parseAbi,
  parseEventLogs,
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

/** Stands for the native coin in the events of a trial. */
const NATIVE_COIN: Address = `0x${'ee'.repeat(20)}`

const events = parseAbi([
  'event Transfer(address indexed from, address indexed to, uint256 units)',
  // The native coin becomes a token by this event alone.
  'event Deposit(address indexed to, uint256 units)',
  // Collectibles
  'event Transfer(address indexed from, address indexed to, uint256 indexed id)',
  'event TransferSingle(address indexed operator, address indexed from, address indexed to, uint256 id, uint256 copies)',
  'event TransferBatch(address indexed operator, address indexed from, address indexed to, uint256[] ids, uint256[] copies)',
  'event Approval(address indexed owner, address indexed spender, uint256 allowance)',
  'event Approval(address indexed owner, address indexed spender, uint256 indexed id)',
  'event ApprovalForAll(address indexed owner, address indexed spender, bool isApproved)',
])

/** A node may not have heard of money that another one knows of. In ms. */
const LAG = { retryCount: 2, delay: 1000 }

class FailedTrial extends Error {}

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
  const simulate = async () => {
    const [block] = await simulateBlocks(publicClient[network], {
      blocks: [{ calls: [...calls, ...questions], stateOverrides }],
      traceTransfers: true,
    })
    const failed = block!.calls.find(({ status }) => status === 'failure')
    if (failed) throw new FailedTrial('The transactions would fail', { cause: failed.error })
    return block!.calls
  }

  try {
    const answers = await withRetry(simulate, {
      ...LAG,
      shouldRetry: ({ error }) => error instanceof FailedTrial,
    })
    const outcomes = answers.splice(0, transactions.length)
    checkBargain(
      bargain,
      outcomes.map(({ logs = [] }, index) => ({ logs, transaction: transactions[index]! })),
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

/** Nodes say so in many words. One that can't be reached says nothing. */
function isUnknownMethod(error: unknown) {
  if (!(error instanceof BaseError)) return false
  const answer = error.walk((cause) => cause instanceof RpcRequestError) as RpcRequestError | null
  return !!answer && ([-32601, -32004].includes(answer.code) || /method/i.test(answer.details))
}

/** The last for each spender counts: some tokens want the one before set to zero first. */
function approvalsIn(transactions: BaseTransaction[]) {
  const approvals = new Map<string, { token: Address; spender: Address }>()
  for (const transaction of transactions) {
    const { spender } = readApproval(transaction) ?? {}
    if (spender) approvals.set(transaction.to + spender, { token: transaction.to, spender })
  }
  return [...approvals.values()]
}

interface Outcome {
  transaction: BaseTransaction
  logs: Log[]
}

/** @param approved what can still be taken afterwards, and counts as taken */
function checkBargain(
  { networkId, owner, gives = [], gets = [] }: Bargain,
  outcomes: Outcome[],
  approved: { token: Address; units: bigint }[]
) {
  const isOwner = (address: Address) => isAddressEqual(address, owner)
  /** What the owner has more of in the end, or less. */
  const changes = new Map<string, bigint>()
  const add = (address: Address | undefined, units: bigint) => {
    const tokenId = getTokenId(networkId, address?.toLowerCase())
    changes.set(tokenId, (changes.get(tokenId) ?? 0n) + units)
  }
  for (const { transaction, logs } of outcomes) {
    let isAsked = !!readApproval(transaction)
    for (const { address, args } of parseEventLogs({ abi: events, logs })) {
      if ('owner' in args) {
        // Tokens also tell what is left of an approval that is used. Only a call of the token itself can give one.
        const isGiven = isOwner(args.owner) && isAddressEqual(address, transaction.to)
        if (isGiven && !readApproval(transaction)) {
          throw new Error('The transactions approve more than was asked')
        }
        continue
      }
      const leaves = 'from' in args && isOwner(args.from)
      if (leaves === isOwner(args.to)) continue
      if (leaves && !('units' in args)) throw new Error('The transactions give a collectible away')
      const units = 'units' in args ? args.units : 1n
      const isNative = isAddressEqual(address, NATIVE_COIN)
      add(isNative ? undefined : address, leaves ? -units : units)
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
