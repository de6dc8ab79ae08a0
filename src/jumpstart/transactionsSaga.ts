import BigNumber from 'bignumber.js'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { getEscrow } from 'src/jumpstart/config'
import { reclaimContextId } from 'src/jumpstart/reclaim/pendingReclaim'
import { getSendProperties } from 'src/jumpstart/sendProperties'
import {
  depositTransactionCancelled,
  depositTransactionFailed,
  type depositTransactionStarted,
  depositTransactionSucceeded,
  jumpstartReclaimFailed,
  type jumpstartReclaimStarted,
  jumpstartReclaimSucceeded,
} from 'src/jumpstart/slice'
import type { Deposit } from 'src/jumpstart/types'
import { pushToStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { untilPinIsTyped } from 'src/pincode/untilPinIsTyped'
import { vibrateError } from 'src/platform/haptics'
import {
  recordLast,
  recordOf,
  type StandbyTransactionCreator,
} from 'src/transactions/sending/records'
import { sendPreparedTransactions } from 'src/transactions/sending/send'
import { waitUntilSettled } from 'src/transactions/sending/waitForReceipt'
import { newTransactionContext, TokenTransactionTypeV2 } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { call, put, spawn } from 'typed-redux-saga'

const TAG = 'WalletJumpstart/saga'
const DEPOSIT_TAG = `${TAG}/sendJumpstartTransactionSaga`
const RECLAIM_TAG = `${TAG}/jumpstartReclaim`

const negated = (amount: string) => new BigNumber(amount).negated().toFixed()

export function* sendJumpstartTransactions({
  payload,
}: ReturnType<typeof depositTransactionStarted>) {
  const { sendToken, sendAmount, beneficiaryAddress } = payload
  const { tokenId, networkId } = sendToken
  const properties = getSendProperties(sendToken, sendAmount)
  try {
    const transactions = recordDeposit(payload)
    Logger.debug(DEPOSIT_TAG, 'Executing send transaction', tokenId)
    AppAnalytics.track(JumpstartEvents.jumpstart_send_start, properties)
    const { hash, succeeded } = yield* sendUntilSettled(DEPOSIT_TAG, transactions, networkId)
    if (!succeeded) throw new Error(`Jumpstart transaction reverted: ${hash}`)

    AppAnalytics.track(JumpstartEvents.jumpstart_send_succeeded, properties)
    yield* put(
      depositTransactionSucceeded({
        liveLinkType: 'erc20',
        beneficiaryAddress,
        transactionHash: hash,
        networkId,
        tokenId,
        amount: sendAmount,
      })
    )
    yield* spawn(handOutLink, payload)
  } catch (thrown) {
    const error = ensureError(thrown)
    if (isPinInputCancelled(error)) {
      Logger.info(DEPOSIT_TAG, 'Transaction cancelled by user')
      AppAnalytics.track(JumpstartEvents.jumpstart_send_cancelled, properties)
      yield* put(depositTransactionCancelled({ beneficiaryAddress }))
      return
    }
    Logger.error(DEPOSIT_TAG, 'Error sending jumpstart transaction', error)
    AppAnalytics.track(JumpstartEvents.jumpstart_send_failed, properties)
    yield* put(depositTransactionFailed({ beneficiaryAddress }))
    vibrateError()
  }
}

/** Over whatever its maker reads by now: nothing else leads a friend to the money. */
function* handOutLink({ sendToken: { tokenId }, sendAmount, link }: Deposit) {
  yield* call(untilPinIsTyped)
  pushToStack(Screens.JumpstartShareLink, { tokenId, sendAmount, link })
}

function recordDeposit({ sendToken, sendAmount, serializablePreparedTransactions }: Deposit) {
  const { tokenId, networkId } = sendToken
  const escrow = getEscrow(networkId)?.contractAddress
  if (!escrow) {
    throw new Error(
      `Jumpstart contract address for send token ${tokenId} on network ${networkId} is not provided in dynamic config`
    )
  }
  // The deposit, an approval, and the end of an earlier one.
  if (serializablePreparedTransactions.length > 3) {
    throw new Error(
      'Received more than the maximum expected number of transactions, only 3 is allowed'
    )
  }
  const deposit = recordOf(networkId, newTransactionContext(TAG, 'Send jumpstart transaction'), {
    type: TokenTransactionTypeV2.Sent,
    amount: { value: negated(sendAmount), tokenAddress: sendToken.address ?? undefined, tokenId },
    address: escrow,
    metadata: {},
  })
  const approval = newTransactionContext(TAG, 'Approve jumpstart transaction')
  return recordLast(serializablePreparedTransactions, [deposit], sendToken, approval)
}

export function* jumpstartReclaim({ payload }: ReturnType<typeof jumpstartReclaimStarted>) {
  const { reclaimTx, networkId, tokenAmount, depositTxHash } = payload
  const { value, tokenId, tokenAddress } = tokenAmount
  const createRecord: StandbyTransactionCreator = (transactionHash) => ({
    type: TokenTransactionTypeV2.Received,
    context: {
      id: reclaimContextId(depositTxHash, transactionHash),
      tag: TAG,
      description: 'Reclaim transaction',
    },
    networkId,
    transactionHash,
    amount: { value: negated(value), tokenId, tokenAddress },
    address: reclaimTx.to,
    metadata: {},
  })
  try {
    Logger.debug(RECLAIM_TAG, 'Executing reclaim transaction', reclaimTx)
    const { hash, succeeded } = yield* sendUntilSettled(
      RECLAIM_TAG,
      [{ transaction: reclaimTx, createRecord }],
      networkId
    )
    if (!succeeded) throw new Error(`Jumpstart reclaim transaction reverted: ${hash}`)

    yield* put(jumpstartReclaimSucceeded({ depositTxHash }))
    AppAnalytics.track(JumpstartEvents.jumpstart_reclaim_succeeded, {
      networkId,
      depositTxHash,
      reclaimTxHash: hash,
    })
  } catch (error) {
    Logger.warn(RECLAIM_TAG, 'Error reclaiming jumpstart transaction', ensureError(error))
    AppAnalytics.track(JumpstartEvents.jumpstart_reclaim_failed, { networkId, depositTxHash })
    yield* put(jumpstartReclaimFailed({ depositTxHash }))
  }
}

/**
 * Sends, and waits for as long as the last transaction may still be mined: until then a link must not be
 * handed out, nor its deposit be offered again. Those before it are mined first, by their nonces.
 */
function* sendUntilSettled(tag: string, ...send: Parameters<typeof sendPreparedTransactions>) {
  const [, networkId] = send
  const { hashes } = yield* sendPreparedTransactions(...send)
  const hash = hashes.at(-1)!
  Logger.debug(tag, 'Waiting for transaction receipts', hashes)
  const outcome = yield* call(waitUntilSettled, networkId, hash)
  Logger.debug(tag, 'Received transaction receipt', hash, outcome.status)
  return outcome.status === 'success'
    ? { succeeded: true, hash: outcome.receipt.transactionHash }
    : { succeeded: false, hash }
}
