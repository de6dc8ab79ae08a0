import { getFeeCurrencyToken } from 'src/chain/fees'
import { getPreparedTransactions } from 'src/chain/serializableTransactions'
import type { PreparedTransaction, SerializablePreparedTransaction } from 'src/chain/types'
import { type ChainWallet, getChainWallet } from 'src/chain/wallets'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { findFreeNonce } from 'src/transactions/sending/findFreeNonce'
import { joinQueue } from 'src/transactions/sending/joinQueue'
import { storeAndBroadcast } from 'src/transactions/sending/storeAndBroadcast'
import { TransactionTimeoutError } from 'src/transactions/sending/TransactionTimeoutError'
import type { NewStandbyTransaction } from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { getNetworkFromNetworkId, type NetworkId } from 'src/web3/networks'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { call, delay, race, type SagaGenerator, select } from 'typed-redux-saga'
import { keccak256 } from 'viem'
import { getTransactionCount } from 'viem/actions'

const TAG = 'transactions/send'

/** In ms. The client alone would try for longer. */
const SIGNING_TIMEOUT = 30_000

/**
 * Makes the record that stands in the feed until a service reports the transaction; null for none. It is
 * called before the transaction leaves, which may yet be refused, so it does nothing else.
 */
export type StandbyTransactionCreator = (
  transactionHash: string,
  feeCurrencyId?: string
) => NewStandbyTransaction | null

/**
 * Signs and broadcasts transactions in their order. It waits for no receipt (`waitForReceipt` does), and
 * ends in one of three ways:
 *
 * - With the hashes: a node has taken every transaction.
 * - With a `TransactionTimeoutError`, which has the hashes: the last one may be out. It counts as pending.
 * - With any other error: the last one is not out and never will be. Those before it may be: see
 *   `hashesOutDespite`.
 *
 * A transaction that names a nonce above zero, as a dapp's may, keeps it.
 */
export function* sendPreparedTransactions(
  serializablePreparedTransactions: SerializablePreparedTransaction[],
  networkId: NetworkId,
  createStandbyTransactions: StandbyTransactionCreator[],
  isGasSubsidized = false,
  requestKey?: string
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

  const turn = joinQueue(networkId)
  const hashes: string[] = []
  try {
    yield* call(() => turn.begun)
    const transactions = getPreparedTransactions(serializablePreparedTransactions)
    let lowestNonce = yield* inTime(
      call(getTransactionCount, wallet, {
        address: wallet.account.address,
        blockTag: 'pending' as const,
      })
    )
    for (const [index, transaction] of transactions.entries()) {
      const signed = yield* inTime(call(sign, wallet, networkId, transaction, lowestNonce))
      const tokensById = yield* select((state) => tokensByIdSelector(state, [networkId]))
      const feeCurrency = getFeeCurrencyToken([transaction], networkId, tokensById)
      const standby = createStandbyTransactions[index]!(signed.hash, feeCurrency?.tokenId)
      const isTaken = yield* call(
        storeAndBroadcast,
        wallet,
        { ...signed, isGasSubsidized, requestKey },
        standby
      )
      hashes.push(signed.hash)
      if (!isTaken) {
        throw hashes.length === transactions.length
          ? new TransactionTimeoutError(hashes)
          : new Error(`No node confirms transaction ${signed.hash}, so the rest was not sent`)
      }
      Logger.debug(
        `${TAG}@sendPreparedTransactions`,
        'Successfully sent transaction to the network',
        signed.hash
      )
      lowestNonce = signed.nonce + 1
    }
    return hashes
  } catch (error) {
    if (error && typeof error === 'object') hashesOut.set(error, hashes)
    throw error
  } finally {
    turn.end()
  }
}

const hashesOut = new WeakMap<object, string[]>()

/** The first transactions of a send that ended with this error, as far as they are out or may be. */
export const hashesOutDespite = (error: unknown) => hashesOut.get(error as object) ?? []

/** For the steps before a transaction leaves, where giving up is safe. */
function* inTime<Result>(step: SagaGenerator<Result>) {
  const { result, isLate } = yield* race({ result: step, isLate: delay(SIGNING_TIMEOUT) })
  if (isLate) throw new Error('No node answers')
  return result as Result
}

function* sign(
  wallet: ChainWallet,
  networkId: NetworkId,
  transaction: PreparedTransaction,
  lowestNonce: number
) {
  const { nonce, rivals } = transaction.nonce
    ? { nonce: transaction.nonce, rivals: [] }
    : yield* call(findFreeNonce, wallet, networkId, lowestNonce)
  const bytes = yield* call(() => wallet.signTransaction({ ...transaction, nonce } as never))
  const hash = keccak256(bytes)
  return {
    networkId,
    hash,
    from: wallet.account.address,
    nonce,
    bytes,
    signedAt: Date.now(),
    rivals: rivals.filter((rival) => rival !== hash),
  }
}

/** Whether a failed send may still be mined. Any other failure is proof that it won't. */
export const isTxPossiblyPending = (error: unknown) => error instanceof TransactionTimeoutError
