import { getFeeCurrencyToken } from 'src/chain/fees'
import { getPreparedTransaction } from 'src/chain/serializableTransactions'
import type { PreparedTransaction } from 'src/chain/types'
import { type ChainWallet, getChainWallet } from 'src/chain/wallets'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { findFreeNonce, findLowestNonce } from 'src/transactions/sending/findFreeNonce'
import { outgoingTransactionsSelector } from 'src/transactions/sending/outgoing'
import type { RecordedTransaction } from 'src/transactions/sending/records'
import { storeAndBroadcast } from 'src/transactions/sending/storeAndBroadcast'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { sagaQueue } from 'src/utils/queue'
import { networkConfig } from 'src/web3/networkConfig'
import { getNetworkFromNetworkId, type NetworkId } from 'src/web3/networks'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { call, delay, race, type SagaGenerator, select } from 'typed-redux-saga'
import { keccak256 } from 'viem'

const TAG = 'transactions/send'

/** In ms. The client alone would try for longer. */
const SIGNING_TIMEOUT = 30_000

interface SendOutcome {
  /** One for each transaction, in their order. */
  hashes: string[]
  /**
   * No node has said whether it took the last one. It is stored, the watcher goes on sending it, and it may
   * be mined at any time. So this is no failure, and the payment is not offered again.
   */
  isPending: boolean
}

/** A send stopped midway: its last transaction is not out and never will be. */
export class PartlySentError extends Error {
  override readonly name = 'PartlySentError'

  /** @param hashes of the first transactions, which are out or may be */
  constructor(
    readonly hashes: string[],
    cause: unknown
  ) {
    super(ensureError(cause).message, { cause })
  }
}

function* send(
  recordedTransactions: RecordedTransaction[],
  networkId: NetworkId,
  isGasSubsidized = false,
  requestKey?: string
): SagaGenerator<SendOutcome> {
  const network = getNetworkFromNetworkId(networkId)
  if (!network) throw new Error(`No matching network found for network id: ${networkId}`)
  const wallet = yield* call(getChainWallet, networkConfig.evmChain[network], isGasSubsidized)
  if (!wallet.account) throw new Error('No account found in the wallet')
  yield* call(getConnectedUnlockedAccount)

  const hashes: string[] = []
  let isPending = false
  try {
    const transactions = recordedTransactions.map(({ transaction, createRecord }) => ({
      transaction: getPreparedTransaction(transaction),
      createRecord,
    }))
    let lowestNonce = yield* inTime(call(findLowestNonce, wallet, networkId))
    for (const { transaction, createRecord } of transactions) {
      if (isPending) {
        throw new Error(`No node confirms transaction ${hashes.at(-1)}, so the rest was not sent`)
      }
      const signed = yield* inTime(call(sign, wallet, networkId, transaction, lowestNonce))
      const tokensById = yield* select((state) => tokensByIdSelector(state, [networkId]))
      const feeCurrency = getFeeCurrencyToken([transaction], networkId, tokensById)
      const standby = createRecord(signed.hash, isGasSubsidized ? undefined : feeCurrency?.tokenId)
      const isTaken = yield* call(
        storeAndBroadcast,
        { ...signed, isGasSubsidized, requestKey },
        standby
      )
      hashes.push(signed.hash)
      isPending = !isTaken
      if (isTaken) {
        Logger.debug(
          `${TAG}@sendPreparedTransactions`,
          'Successfully sent transaction to the network',
          signed.hash
        )
      }
      lowestNonce = signed.nonce + 1
    }
    return { hashes, isPending }
  } catch (error) {
    throw hashes.length > 0 ? new PartlySentError(hashes, error) : error
  }
}

/**
 * Signs and broadcasts transactions in their order. It waits for no receipt (`waitForReceipt` does).
 * Two sends take turns, or they would find the same nonce free.
 *
 * It throws only when the last transaction is not out and never will be: a `PartlySentError` when others
 * left before it, and any other error when nothing did.
 */
export const sendPreparedTransactions = sagaQueue()(send)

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
  const nonce = yield* call(findFreeNonce, networkId, lowestNonce)
  const outgoing = yield* select(outgoingTransactionsSelector, networkId)
  const bytes = yield* call(() => wallet.signTransaction({ ...transaction, nonce } as never))
  return {
    networkId,
    hash: keccak256(bytes),
    from: wallet.account.address,
    nonce,
    bytes,
    signedAt: Date.now(),
    rivals: outgoing.filter((each) => each.nonce === nonce).map((each) => each.hash),
  }
}
