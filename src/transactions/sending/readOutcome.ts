import { publicClient, type ReadClient } from 'src/chain/clients'
import type { OutgoingTransaction, TransactionOutcome } from 'src/transactions/types'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import {
  type Address,
  type Hex,
  TransactionNotFoundError,
  type TransactionReceipt,
  TransactionReceiptNotFoundError,
} from 'viem'
import { parseTransaction } from 'viem/celo'

/** What it takes to tell that another transaction has taken this one's place. */
interface Sent {
  from: Address
  nonce: number
  to?: Address | null
  value?: bigint
  input?: Hex
}

const PENDING = { status: 'pending' } as const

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
 * It goes only by what a node shows: one that lags has no receipt of what is long mined.
 */
export function outcomeReader(networkId: NetworkId, hash: Hex) {
  const client = publicClient[networkIdToNetwork[networkId]]
  // Both are kept once they are known, since nodes and the state forget a displaced transaction.
  let sent: Sent | undefined
  let rivals: Hex[] = []

  return async (outgoing?: OutgoingTransaction): Promise<TransactionOutcome> => {
    if (outgoing) {
      sent ??= describe(outgoing)
      rivals = outgoing.rivals
    }
    for (const candidate of [hash, ...rivals]) {
      const receipt = await findReceipt(client, candidate)
      if (receipt) return candidate === hash ? outcomeOf(receipt) : displacedBy(receipt)
    }
    sent ??= await client.getTransaction({ hash }).catch(unless(TransactionNotFoundError))
    const mined = sent && (await findMinedWithNonce(client, sent))
    const receipt = mined && (await findReceipt(client, mined.hash))
    if (!sent || !mined || !receipt) return PENDING
    // A rival is a payment of its own, however alike the two are.
    return isSameCall(sent, mined) && !rivals.includes(mined.hash)
      ? outcomeOf(receipt)
      : displacedBy(receipt)
  }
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

async function findReceipt(client: ReadClient, hash: Hex) {
  const receipt = await client
    .getTransactionReceipt({ hash })
    .catch(unless(TransactionReceiptNotFoundError))
  return receipt?.transactionHash === hash ? receipt : undefined
}

/** No node looks a transaction up by its nonce, so the block is searched in which the count passed it. */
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
  const { transactions } = await client.getBlock({ blockNumber: used, includeTransactions: true })
  return transactions.find(
    (each) => each.nonce === nonce && each.from.toLowerCase() === from.toLowerCase()
  )
}
