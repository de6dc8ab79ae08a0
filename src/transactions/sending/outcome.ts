import { publicClient, type ReadClient } from 'src/chain/clients'
import { isRecent, RESEND_PERIOD } from 'src/transactions/sending/isRecent'
import type { OutgoingTransaction } from 'src/transactions/types'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import {
  type Address,
  type Hex,
  TransactionNotFoundError,
  type TransactionReceipt,
  TransactionReceiptNotFoundError,
} from 'viem'
import { parseTransaction } from 'viem/celo'

/**
 * All that can become of a transaction which this wallet has signed, and how each is known. Whoever needs to
 * know asks by `waitForReceipt` or `waitUntilSettled`; the feed's records follow the same answers
 * (`finishRecord.ts`). Neither its age nor a like payment nor an error tells.
 *
 * A transaction that was refused at once has no outcome: `sendPreparedTransactions` throws, and nothing is
 * stored.
 */
export type TransactionOutcome =
  /**
   * It may be out. The wallet sends it again, or a node holds it, or no node answers. So is one that was refused
   * only after a try without an answer: the next payment gets its nonce, and displaces it.
   */
  | { status: 'pending' }
  /**
   * It is mined: there is a receipt with its own hash. A copy at another fee, which another device with this
   * wallet may have sent, counts too, but only if it came later and a node has held the original. A like
   * payment is no proof.
   */
  | { status: 'success'; receipt: TransactionReceipt }
  /** It is mined, and did nothing but cost its fee. */
  | { status: 'failed'; reason: 'reverted'; receipt: TransactionReceipt }
  /** Another transaction was mined with its nonce, so it never will be. It has no receipt. */
  | { status: 'failed'; reason: 'displaced'; displacedBy: TransactionReceipt }
  /**
   * It never left, or the nodes have lost it. The wallet has stopped sending it (`sendAgain` tells when), and
   * a node that knows the time since doesn't know it. The next payment gets its nonce, so the two can't both
   * be made. What a node has taken isn't given up for a day: it may wait, unseen, until gas is cheaper.
   */
  | { status: 'failed'; reason: 'lost' }

/** A known outcome without its proof, as the state keeps it. */
export type TransactionEnd = 'success' | Extract<TransactionOutcome, { reason: string }>['reason']

/** What it takes to tell that another transaction has taken this one's place. */
interface Sent {
  from: Address
  nonce: number
  to?: Address | null
  value?: bigint
  input?: Hex
}

const PENDING = { status: 'pending' } as const
const LOST = { status: 'failed', reason: 'lost' } as const

/** In ms. So long the last try may have been on its way, and a node may take to show it. */
const LATEST_ARRIVAL = 60_000
/** In ms. Within a day gas is dear and cheap. */
const LONGEST_WAIT = 24 * 3_600_000

const outcomeOf = (receipt: TransactionReceipt): TransactionOutcome =>
  receipt.status === 'success'
    ? { status: 'success', receipt }
    : { status: 'failed', reason: 'reverted', receipt }

const displacedBy = (receipt: TransactionReceipt): TransactionOutcome => ({
  status: 'failed',
  reason: 'displaced',
  displacedBy: receipt,
})

/**
 * Gives a function that asks the nodes once what became of a transaction, and throws when they don't answer.
 * Its argument is all that the wallet has on the way in this network.
 */
export function outcomeReader(networkId: NetworkId, hash: Hex) {
  const client = publicClient[networkIdToNetwork[networkId]]
  // Both are kept once they are known, since nodes and the state forget a transaction that is no more.
  let own: OutgoingTransaction | undefined
  let shown: Sent | undefined

  return async (outgoing: OutgoingTransaction[]): Promise<TransactionOutcome> => {
    own = outgoing.find((each) => each.hash === hash) ?? own
    const rivals = own?.rivals ?? []
    for (const candidate of [hash, ...rivals]) {
      const receipt = await findReceipt(client, candidate)
      if (receipt) return candidate === hash ? outcomeOf(receipt) : displacedBy(receipt)
    }
    if (!own) shown ??= await findTransaction(client, hash)
    const sent = own ? describe(own) : shown
    if (!sent) return PENDING
    const mined = await findMinedWithNonce(client, sent)
    if (mined) {
      const receipt = await findReceipt(client, mined.transaction.hash)
      if (!receipt) return PENDING
      const mayBeCopy =
        !own ||
        (own.wasTaken && mined.time > own.signedAt && !rivals.includes(receipt.transactionHash))
      return receipt.transactionHash === hash || (mayBeCopy && isSameCall(sent, mined.transaction))
        ? outcomeOf(receipt)
        : displacedBy(receipt)
    }
    return own && (await isLost(client, own, outgoing)) ? LOST : PENDING
  }
}

async function isLost(
  client: ReadClient,
  { hash, from, nonce, signedAt, wasTaken }: OutgoingTransaction,
  outgoing: OutgoingTransaction[]
) {
  // What waits behind it has it sent again.
  if (isRecent(signedAt) || outgoing.some((each) => each.nonce > nonce)) return false
  // The node may be far behind. To a device whose clock was hours ahead at the signing it seems so for as long.
  const { number, timestamp } = await client.getBlock()
  const wait = wasTaken ? LONGEST_WAIT : RESEND_PERIOD
  if (Number(timestamp) * 1000 < signedAt + wait + LATEST_ARRIVAL) return false
  for (const block of [{ blockNumber: number }, { blockTag: 'pending' }] as const) {
    if ((await client.getTransactionCount({ address: from, ...block })) > nonce) return false
  }
  return !(await findTransaction(client, hash))
}

function describe({ from, nonce, bytes }: OutgoingTransaction): Sent {
  // Celo's parser knows the ordinary kinds too.
  const { to, value, data } = parseTransaction(bytes as `0x02${string}`)
  return { from, nonce, to, value, input: data }
}

const isSameCall = (a: Sent, b: Sent) =>
  a.to?.toLowerCase() === b.to?.toLowerCase() &&
  (a.value ?? 0n) === (b.value ?? 0n) &&
  (a.input ?? '0x').toLowerCase() === (b.input ?? '0x').toLowerCase()

const unless = (NotFound: new (...args: never[]) => Error) => (error: unknown) => {
  if (error instanceof NotFound) return undefined
  throw error
}

const findTransaction = (client: ReadClient, hash: Hex) =>
  client.getTransaction({ hash }).catch(unless(TransactionNotFoundError))

async function findReceipt(client: ReadClient, hash: Hex) {
  const receipt = await client
    .getTransactionReceipt({ hash })
    .catch(unless(TransactionReceiptNotFoundError))
  return receipt?.transactionHash === hash ? receipt : undefined
}

/**
 * No node looks a transaction up by its nonce, so the block is searched in which the count passed it. Nodes that
 * keep only recent states fail at an older one. What another device has displaced while the app was closed then
 * stays pending: nobody shows what was made instead, and it may be a copy of the payment.
 */
async function findMinedWithNonce(client: ReadClient, { from, nonce }: Sent) {
  const isUsedAt = async (blockNumber?: bigint) =>
    (await client.getTransactionCount({ address: from, blockNumber })) > nonce
  if (!(await isUsedAt())) return undefined

  // Backwards in growing steps, as it is mostly recent and not every node keeps old states.
  let used = await client.getBlockNumber({ cacheTime: 0 })
  let unused = used - 1n
  for (let step = 2n; unused > 0n && (await isUsedAt(unused)); step *= 2n) {
    used = unused
    unused = used > step ? used - step : 0n
  }
  while (used - unused > 1n) {
    const middle = (used + unused) / 2n
    if (await isUsedAt(middle)) used = middle
    else unused = middle
  }
  const block = await client.getBlock({ blockNumber: used, includeTransactions: true })
  const transaction = block.transactions.find(
    (each) => each.nonce === nonce && each.from.toLowerCase() === from.toLowerCase()
  )
  return transaction && { transaction, time: Number(block.timestamp) * 1000 }
}
