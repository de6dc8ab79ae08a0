import { getTransport, publicClient } from 'src/chain/clients'
import { transactionRefused, transactionTaken } from 'src/transactions/slice'
import type { OutgoingTransaction } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { networkIdToNetwork } from 'src/web3/networks'
import { call, put, type SagaGenerator } from 'typed-redux-saga'
import { BaseError, createClient, RpcRequestError, TransactionNotFoundError } from 'viem'
import { sendRawTransaction } from 'viem/actions'

export interface Answer {
  /** When it is unclear, a node may have the transaction or not. */
  status: 'taken' | 'refused' | 'nonce used' | 'unclear'
  /** The node's. */
  words?: string
}

// Each kind of node has its own words.
const ALREADY_KNOWN = /already ?(known|imported)|\bknown transaction/i
/** Of a transaction that came too late, but also of one that is mined. */
const NONCE_USED = /nonce too low|nonce has already been used|old ?nonce/i
/** What is said of the transaction itself. Any other error is about the way to the node. */
const REFUSALS = [
  /nonce too high/i,
  /insufficient ?(funds|balance)/i,
  /underpriced|fee ?too ?low|base fee|fee cap|fee per gas|gas price|fee.currency|configured cap/i,
  /intrinsic gas|gas limit|floor data gas/i,
  /invalid (sender|chain id)|oversized data/i,
]

function meaningOf(words: string): Answer['status'] {
  if (ALREADY_KNOWN.test(words)) return 'taken'
  if (NONCE_USED.test(words)) return 'nonce used'
  return REFUSALS.some((refusal) => refusal.test(words)) ? 'refused' : 'unclear'
}

async function send(transaction: OutgoingTransaction): Promise<Answer> {
  const { networkId, hash, bytes, isGasSubsidized } = transaction
  const chain = networkConfig.evmChain[networkIdToNetwork[networkId]]
  const transport = getTransport({ chain, useApp: isGasSubsidized })
  try {
    const client = createClient({ chain, transport })
    const answer = await sendRawTransaction(client, { serializedTransaction: bytes })
    // Something on the way may answer in the node's place.
    return { status: answer === hash ? 'taken' : 'unclear' }
  } catch (error) {
    // The whole error quotes the request, and whoever reads those bytes can send them.
    const words = (
      (error instanceof BaseError && (error.details || error.shortMessage)) ||
      ensureError(error).message
    ).replaceAll(bytes.slice(2), '')
    Logger.warn('transactions/offer', `Transaction ${hash} was answered with an error`, words)
    const isFromNode =
      error instanceof BaseError && error.walk((cause) => cause instanceof RpcRequestError) !== null
    return { status: isFromNode ? meaningOf(words) : 'unclear', words }
  }
}

/** One try to bring a transaction to a node. */
export function* offer(transaction: OutgoingTransaction): SagaGenerator<Answer> {
  const answer = yield* call(send, transaction)
  const { hash, isGasSubsidized } = transaction
  if (answer.status === 'taken') yield* put(transactionTaken(hash))
  // The relay refuses in words of its own, and no other payment waits for what it doesn't take.
  if (answer.status === 'refused' || (answer.status === 'unclear' && isGasSubsidized)) {
    yield* put(transactionRefused(hash))
  }
  return answer
}

/** Nodes of the network know, too, what went through the relay. */
const readerOf = ({ networkId }: OutgoingTransaction) => publicClient[networkIdToNetwork[networkId]]

async function find(transaction: OutgoingTransaction) {
  const { hash } = transaction
  try {
    return (await readerOf(transaction).getTransaction({ hash })).hash === hash || undefined
  } catch (error) {
    return error instanceof TransactionNotFoundError ? false : undefined
  }
}

/** Whether a node holds the transaction, mined or waiting. Undefined when none answers. */
export function* isKnown(transaction: OutgoingTransaction): SagaGenerator<boolean | undefined> {
  const { hash, wasTaken, isRefused } = transaction
  const isFound = yield* call(find, transaction)
  if (isFound && (!wasTaken || isRefused)) yield* put(transactionTaken(hash))
  return isFound
}

/** Whether a node has a transaction with this one's nonce, mined or waiting: then nothing is held up by this one. */
export const isCounted = (transaction: OutgoingTransaction) =>
  readerOf(transaction)
    .getTransactionCount({ address: transaction.from, blockTag: 'pending' })
    .then(
      (count) => count > transaction.nonce,
      () => false
    )

/**
 * Another try, which may come long after the last. Meanwhile the user may have paid with another device: a node
 * that holds that payment would drop it for this one.
 */
export function* offerAgain(transaction: OutgoingTransaction): SagaGenerator<Answer> {
  if (yield* call(isDisplacedElsewhere, transaction)) return { status: 'unclear' }
  return yield* call(offer, transaction)
}

/** Whether its nonce has gone to a payment that this device hasn't made. */
async function isDisplacedElsewhere(transaction: OutgoingTransaction) {
  if (!(await isCounted(transaction))) return false
  const rivals = transaction.rivals.map((hash) => find({ ...transaction, hash }))
  return !(await Promise.all(rivals)).some(Boolean)
}
