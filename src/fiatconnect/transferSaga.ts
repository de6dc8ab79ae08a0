/*
 * Carries out a transfer once the user has confirmed the quote, and puts its outcome in the store
 * for the status screen. A purchase is handed to buy. A withdrawal takes a fixed order: check the
 * token, have the provider open a transfer, then pay the address it names, as that address isn't
 * known earlier. Errors from any step meet in handleCreateFiatConnectTransfer, which settles on
 * cancelled, processing or failed. FiatConnectTxError carries what that choice needs from the
 * payment: the original error and whether the transaction may still be mined.
 */
import BigNumber from 'bignumber.js'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import { publicClient } from 'src/chain/clients'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import { TAG } from 'src/fiatconnect/consts'
import { WALLET_CRYPTO_TO_FIATCONNECT_CRYPTO } from 'src/fiatconnect/currencies'
import { FiatConnectTxError } from 'src/fiatconnect/errors'
import { buy } from 'src/fiatconnect/purchaseSaga'
import {
  cacheFiatConnectTransfer,
  type createFiatConnectTransfer,
  createFiatConnectTransferCancelled,
  createFiatConnectTransferCompleted,
  createFiatConnectTransferFailed,
  createFiatConnectTransferTxProcessing,
  type TransferOrder,
} from 'src/fiatconnect/slice'
import { startTransfer } from 'src/fiatconnect/startTransfer'
import type { ChosenQuote } from 'src/fiatconnect/types'
import { CICOFlow } from 'src/fiatExchanges/types'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { randomUUID } from 'src/platform/random'
import { getTokenInfo } from 'src/tokens/saga'
import { tokensByIdSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'
import { recordOf } from 'src/transactions/sending/records'
import { sendPreparedTransactions } from 'src/transactions/sending/send'
import { newTransactionContext, TokenTransactionTypeV2 } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { networkIdToNetwork } from 'src/web3/networks'
import { call, put, select } from 'typed-redux-saga'
import { type Address, encodeFunctionData, erc20Abi } from 'viem'

type StartedTransfer = Awaited<ReturnType<typeof startTransfer>>

export function* handleCreateFiatConnectTransfer({
  payload: order,
}: ReturnType<typeof createFiatConnectTransfer>) {
  const { flow, fiatConnectQuote: quote } = order
  // The part that the four outcome actions share; only the completed one adds a hash to it.
  const transfer = { flow, quoteId: quote.getQuoteId() }
  const provider = quote.getProviderId()
  const isCashOut = flow === CICOFlow.CashOut
  try {
    // Comes before the provider is contacted, so that a mismatch opens no transfer there.
    if (isCashOut) yield* call(refuseOtherToken, quote)
    const started = yield* _initiateTransferWithProvider(order)
    // A purchase has no payment by the wallet, hence null.
    const txHash = isCashOut ? yield* payProvider(order, started) : null
    AppAnalytics.track(FiatExchangeEvents.cico_fc_transfer_success, {
      txHash,
      transferAddress: started.transferAddress,
      provider,
      flow,
    })
    yield* put(createFiatConnectTransferCompleted({ ...transfer, txHash }))
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(TAG, `Transfer for ${flow} failed..`, error)
    AppAnalytics.track(FiatExchangeEvents.cico_fc_transfer_error, {
      flow,
      error: error.message,
      provider,
    })
    // The PIN can be refused before the payment or during it. In the second case the refusal is
    // wrapped in a FiatConnectTxError, so the inner error has to be looked at, or a closed PIN pad
    // would show as a failed transfer.
    if (isPinInputCancelled(error instanceof FiatConnectTxError ? error.error : error)) {
      yield* put(showError(ErrorMessages.PIN_INPUT_CANCELED))
      yield* put(createFiatConnectTransferCancelled(transfer))
      return
    }
    // Failed lets the user try again, so it must not be chosen when the payment may still go
    // through: a second try could pay twice. Only errors that are marked as possibly pending
    // become processing.
    yield* put(
      error instanceof FiatConnectTxError && error.txPossiblyPending
        ? createFiatConnectTransferTxProcessing(transfer)
        : createFiatConnectTransferFailed(transfer)
    )
  }
}

/** A provider that gets anything but the token it quoted, on Celo, pays nothing for it. */
function* refuseOtherToken(quote: ChosenQuote) {
  const token = yield* call(getTokenInfo, quote.getTokenId())
  // Both must hold: the token lies on the default network, and its symbol maps to the quote's
  // crypto type. The same symbol on another network is refused.
  const isQuoted =
    token?.networkId === networkConfig.defaultNetworkId &&
    WALLET_CRYPTO_TO_FIATCONNECT_CRYPTO[token.symbol] === quote.getCryptoType()
  if (token && !isQuoted) {
    throw new Error(`The quote is for ${quote.getCryptoType()}, not for ${token.tokenId}`)
  }
}

function* _initiateTransferWithProvider(order: TransferOrder) {
  const { flow, fiatConnectQuote, fiatAccountId } = order
  const { provider, quote } = fiatConnectQuote.quote
  // The key is made anew on each run, so a try after a failure counts as a new request to the
  // provider.
  const request = { idempotencyKey: randomUUID(), provider, fiatAccountId, quote }
  // Without an answer nothing is paid out either, so another try can't pay twice.
  if (flow === CICOFlow.CashOut) return yield* call(startTransfer, flow, request)
  const { quoteId } = quote
  return yield* buy(request, createFiatConnectTransferTxProcessing({ flow, quoteId }))
}

function* payProvider(order: TransferOrder, started: StartedTransfer) {
  const { fiatConnectQuote: quote, serializablePreparedTransaction: prepared, networkId } = order
  // The order can lack both fields, as a purchase needs neither. Stopping here means that nothing
  // has been paid, so the transfer ends as failed.
  if (!prepared) throw new Error('Missing serializablePreparedTransaction for cash out')
  if (!networkId) throw new Error('Missing networkId for cash out')
  const tokenId = quote.getTokenId()
  const token = (yield* select(tokensByIdSelector, [networkId]))[tokenId]
  if (!token) {
    throw new Error(
      `No matching token info found for tokenId ${tokenId}. Cannot send crypto to provider.`
    )
  }

  // The provider quotes in whole tokens, the contract counts in smallest units: '12.5' of a token
  // with 6 decimals becomes 12500000. BigInt throws on a fraction, so the units must be whole.
  const units = tokenAmountInSmallestUnit(new BigNumber(quote.getCryptoAmount()), token.decimals)
  const data = encodeFunctionData({
    abi: erc20Abi,
    functionName: 'transfer',
    args: [started.transferAddress as Address, BigInt(units)],
  })
  // The new data replaces the prepared call, since it names the address that the provider has just
  // given. Gas is estimated after that, for the call that will really be sent.
  const transaction = yield* call(withEnoughGas, { ...prepared, data }, token)
  return yield* _initiateSendTxToProvider(token, order, started, transaction)
}

/** The review's limit is that of a transfer to oneself plus a margin; the real call may take more still. */
async function withEnoughGas(transaction: SerializablePreparedTransaction, token: TokenInfo) {
  const { from: account, to, data, feeCurrency } = transaction
  try {
    const client = publicClient[networkIdToNetwork[token.networkId]]
    const gas = await client.estimateGas({ account, to, data, ...(feeCurrency && { feeCurrency }) })
    // The limit is only ever raised. With 60000 prepared, an estimate of 75000 gives '75000',
    // while 50000 leaves the transaction as it is. A missing limit counts as 0, so any estimate
    // replaces it.
    return gas > BigInt(transaction.gas ?? 0) ? { ...transaction, gas: `${gas}` } : transaction
  } catch (error) {
    // A failed estimate doesn't stop the payment; it goes out with the limit from the review.
    Logger.warn(TAG, 'Could not estimate the payment; keeping the prepared limit', error)
    return transaction
  }
}

function* _initiateSendTxToProvider(
  { networkId, tokenId, address }: TokenInfo,
  { fiatConnectQuote: quote, fiatAccountId }: TransferOrder,
  { transferId, transferAddress }: StartedTransfer,
  transaction: SerializablePreparedTransaction
) {
  Logger.info(TAG, 'Starting transfer out transaction..')
  const context = newTransactionContext(TAG, 'Send crypto to provider for transfer out')
  // Negative because the money leaves the wallet: '12.5' is recorded as '-12.5'. toFixed keeps
  // very small amounts out of exponent notation.
  const value = new BigNumber(quote.getCryptoAmount()).negated().toFixed()
  const payment = {
    transferId,
    providerId: quote.getProviderId(),
    fiatAccountId,
    quote: quote.quote.quote,
  }
  // Stays false until sending has returned, so an error thrown while sending counts as not paid
  // and the transfer ends as failed.
  let isTxPossiblyPending = false
  try {
    const createRecord = recordOf(networkId, context, {
      type: TokenTransactionTypeV2.Sent,
      amount: { value, tokenAddress: address ?? undefined, tokenId },
      address: transferAddress,
      metadata: {},
      fiatConnectPayment: payment,
    })
    const { hashes, isPending } = yield* sendPreparedTransactions(
      [{ transaction, createRecord }],
      networkId
    )
    const txHash = hashes[0]!
    // Cached before the pending check, so that the feed can also recognise a payment that is mined
    // after the wait has run out.
    yield* put(cacheFiatConnectTransfer({ txHash: txHash.toLowerCase(), ...payment }))
    // Analytics count it among the errors; the user reads that it is being processed.
    isTxPossiblyPending = isPending
    // Caught just below and wrapped with the flag set to true, which the handler turns into the
    // processing state.
    if (isPending) throw new Error(ErrorMessages.TRANSACTION_TIMEOUT)
    return txHash
  } catch (thrown) {
    const error = ensureError(thrown)
    AppAnalytics.track(FiatExchangeEvents.cico_fc_transfer_tx_error, {
      flow: CICOFlow.CashOut,
      error: error.message,
      transferAddress,
      provider: quote.getProviderId(),
    })
    // Keeps the original error inside, where the handler looks for a refused PIN.
    throw new FiatConnectTxError(
      'Error while attempting to send funds for FiatConnect transfer out',
      isTxPossiblyPending,
      error
    )
  }
}
