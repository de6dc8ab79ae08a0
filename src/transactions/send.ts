import { ErrorMessages } from 'src/alert/ErrorMessages'
import { getFeeCurrencyToken, getPreparedTransactions } from 'src/chain/preparedTransactions'
import type { PreparedTransaction, SerializablePreparedTransaction } from 'src/chain/types'
import { type ChainWallet, getChainWallet } from 'src/chain/wallets'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { addStandbyTransaction } from 'src/transactions/slice'
import type { NewStandbyTransaction } from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { getNetworkFromNetworkId, type Network, type NetworkId } from 'src/web3/networks'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { call, delay, put, select } from 'typed-redux-saga'
import { BaseError, type Hex, keccak256, RpcRequestError, TransactionNotFoundError } from 'viem'
import { getTransaction, getTransactionCount } from 'viem/actions'

const TAG = 'transactions/send'

/** A node that has just taken a transaction may refuse it as known before it finds its hash. */
const REFUSALS = 3
/** After a try without an answer the node that refuses may lag far behind one that has the transaction. */
const REFUSALS_AFTER_SILENCE = 8
/** Pauses in ms between two tries. */
const FIRST_PAUSE = 500
const LONGEST_PAUSE = 15_000

/**
 * Makes the record that stands in the feed until a service reports the transaction; null for none. It is
 * called before the transaction leaves, which may yet be refused, so it does nothing else.
 */
export type StandbyTransactionCreator = (
  transactionHash: string,
  feeCurrencyId?: string
) => NewStandbyTransaction | null

/** Per network, the end of the last send: its nonces must be known to the node before the next. */
const lastSends = new Map<Network, Promise<void>>()

/** Per network and sender, what this run of the app has sent, by nonce. */
const sent = new Map<string, Map<number, Hex>>()

/**
 * Signs and broadcasts transactions in their order. It waits for no receipt (`waitForReceipt` does), and
 * ends in one of three ways:
 *
 * - With the hashes: a node has taken every transaction.
 * - With a `TransactionTimeoutError`, which has the hashes: the last one may be out. It counts as pending.
 * - With any other error: the last one is not out and never will be. Those before it may be.
 *
 * A transaction that names a nonce above zero, as a dapp's may, keeps it.
 */
export function* sendPreparedTransactions(
  serializablePreparedTransactions: SerializablePreparedTransaction[],
  networkId: NetworkId,
  createStandbyTransactions: StandbyTransactionCreator[],
  isGasSubsidized = false
) {
  if (serializablePreparedTransactions.length !== createStandbyTransactions.length) {
    throw new Error('Mismatch in number of prepared transactions and standby transaction creators')
  }
  const network = getNetworkFromNetworkId(networkId)
  if (!network) {
    throw new Error(`No matching network found for network id: ${networkId}`)
  }
  const wallet = yield* call(getChainWallet, networkConfig.evmChain[network], isGasSubsidized)
  if (!wallet.account) {
    throw new Error('No account found in the wallet')
  }
  yield* call(getConnectedUnlockedAccount)

  const earlierSends = lastSends.get(network) ?? Promise.resolve()
  let done = () => {}
  const thisSend = new Promise<void>((resolve) => {
    done = resolve
  })
  lastSends.set(
    network,
    earlierSends.then(() => thisSend)
  )
  try {
    yield* call(() => earlierSends)
    let nonce = yield* call(findFreeNonce, wallet, network)
    const hashes: string[] = []
    const transactions = getPreparedTransactions(serializablePreparedTransactions)
    for (const [index, transaction] of transactions.entries()) {
      const signed = yield* call(sign, wallet, transaction, nonce)
      const hash = yield* call(broadcast, wallet, signed)
      sentBy(wallet, network).set(nonce++, signed)
      Logger.debug(
        `${TAG}@sendPreparedTransactions`,
        'Successfully sent transaction to the network',
        hash
      )

      const tokensById = yield* select((state) => tokensByIdSelector(state, [networkId]))
      const feeCurrency = getFeeCurrencyToken([transaction], networkId, tokensById)
      const standbyTransaction = createStandbyTransactions[index]!(hash, feeCurrency?.tokenId)
      if (standbyTransaction) {
        yield* put(addStandbyTransaction(standbyTransaction))
      }
      hashes.push(hash)
    }
    return hashes
  } finally {
    done()
  }
}

const sentBy = (wallet: ChainWallet, network: Network) => {
  const sender = `${network} ${wallet.account.address}`
  const transactions = sent.get(sender) ?? new Map<number, Hex>()
  sent.set(sender, transactions)
  return transactions
}

/**
 * The nonce for the next transaction. Of a provider's many nodes one may not have heard of a payment
 * that another has taken, and name its nonce once more: the next payment would take its place. Such a
 * node is given that payment first.
 */
function* findFreeNonce(wallet: ChainWallet, network: Network) {
  let nonce = yield* call(getTransactionCount, wallet, {
    address: wallet.account.address,
    blockTag: 'pending' as const,
  })
  const transactions = sentBy(wallet, network)
  try {
    for (let signed = transactions.get(nonce); signed; signed = transactions.get(++nonce)) {
      yield* call(broadcast, wallet, signed)
    }
  } catch (error) {
    Logger.warn(TAG, `Transaction ${nonce} is lost: its nonce is free`, error)
  }
  return nonce
}

const sign = (wallet: ChainWallet, transaction: PreparedTransaction, nonce: number): Promise<Hex> =>
  wallet.signTransaction({ ...transaction, nonce } as never)

/**
 * Brings signed bytes to the network. From the first try on a node may have them, though its answer is
 * lost, and then the payment happens. So it fails only when nodes go on refusing the bytes and don't know
 * their hash; until that is clear the same bytes are sent again, which can't pay twice.
 */
export function* broadcast(wallet: ChainWallet, serializedTransaction: Hex) {
  const hash = keccak256(serializedTransaction)
  let refusals = 0
  let enoughRefusals = REFUSALS
  for (let pause = FIRST_PAUSE; ; pause = Math.min(pause * 2, LONGEST_PAUSE)) {
    try {
      const answer = yield* call([wallet, wallet.sendRawTransaction], { serializedTransaction })
      if (answer === hash) {
        return hash
      }
      throw new Error(`The node confirms ${answer}`) // so it may not have been one
    } catch (error) {
      const isKnown = isRefusedAsKnown(error) || (yield* call(isTransactionKnown, wallet, hash))
      if (isKnown) {
        return hash
      }
      const isRefusal = isNodeAnswer(error)
      if (!isRefusal) {
        enoughRefusals = REFUSALS_AFTER_SILENCE
      }
      refusals = isRefusal && isKnown === false ? refusals + 1 : 0
      if (refusals === enoughRefusals) {
        throw error
      }
      Logger.warn(
        `${TAG}@broadcast`,
        `No clear answer for transaction ${hash}, trying again`,
        error
      )
      yield* delay(pause)
    }
  }
}

/** A node has read the request and said no, whereas a lost connection tells nothing. */
const isNodeAnswer = (error: unknown) =>
  error instanceof BaseError && error.walk((cause) => cause instanceof RpcRequestError) !== null

/** Each kind of node has its own words for "already known". */
const isRefusedAsKnown = (error: unknown) =>
  error instanceof BaseError && /already ?(known|imported)|\bknown transaction/i.test(error.details)

/** Undefined when no node answers. */
async function isTransactionKnown(wallet: ChainWallet, hash: Hex): Promise<boolean | undefined> {
  try {
    await getTransaction(wallet, { hash })
    return true
  } catch (error) {
    return error instanceof TransactionNotFoundError ? false : undefined
  }
}

/** Whether a failed send may still have reached the network. */
export function isTxPossiblyPending(error: unknown): boolean {
  const tag = `${TAG}@isTxPossiblyPending`
  const message = (error as Error | null)?.message
  if (typeof message !== 'string') {
    return false
  }
  if (message === ErrorMessages.TRANSACTION_TIMEOUT) {
    Logger.error(tag, 'Transaction timed out. Will not reattempt.')
    return true
  }
  const text = message.toLowerCase()
  for (const [fragment, explanation] of [
    ['known transaction', 'Known transaction error. Will not reattempt.'],
    ['nonce too low', 'Nonce too low, possible from retrying. Will not reattempt.'],
    [
      'failed to check for transaction receipt',
      'Failed to check for tx receipt, but tx still might be confirmed. Will not reattempt',
    ],
  ] as const) {
    if (text.includes(fragment)) {
      Logger.error(tag, explanation)
      return true
    }
  }
  return false
}
