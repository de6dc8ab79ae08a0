import type { Action } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { SendOrigin } from 'src/analytics/types'
import { activeScreenChanged } from 'src/app/actions'
import { BIDALI_LOGO_URL } from 'src/config'
import { bidaliPaymentRequested } from 'src/fiatExchanges/actions'
import { updateKnownAddresses } from 'src/identity/actions'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { RecipientType } from 'src/recipients/types'
import { sendPayment, sendPaymentFailure, sendPaymentSuccess } from 'src/send/actions'
import type { StoreState } from 'src/store/StoreState'
import { resolveCurrency } from 'src/tokens/currencies'
import { tokensByCurrencySelector } from 'src/tokens/selectors'
import { waitUntilSettled } from 'src/transactions/sending/waitForReceipt'
import { Logger } from 'src/utils/Logger'
import { call, put, race, type SagaGenerator, select, take } from 'typed-redux-saga'

const TAG = 'fiatExchanges/saga@bidaliPaymentRequest'
const NAME = 'Bidali'

const isReturnToPage = (action: Action) =>
  activeScreenChanged.match(action) && action.payload.activeScreen === Screens.BidaliScreen

const endsPayment = (confirmation: string) => (action: Action) =>
  (sendPaymentSuccess.match(action) || sendPaymentFailure.match(action)) &&
  action.payload.confirmation === confirmation

type Charge = ReturnType<typeof bidaliPaymentRequested>

/** What is still pending is neither sent nor cancelled. */
function* awaitPending({
  payload: { pending },
}: ReturnType<typeof sendPaymentSuccess>): SagaGenerator<boolean | Charge> {
  if (!pending) return true
  const { next, outcome } = yield* race({
    next: take(bidaliPaymentRequested),
    outcome: call(waitUntilSettled, pending.networkId, pending.hash),
  })
  return next ?? outcome?.status === 'success'
}

/**
 * After a failure the confirmation stays open, so only a payment or going back ends this. Who goes back while
 * the payment is under way may ask for the next card: that request is given in place of an outcome.
 */
function* awaitOutcome(address: string) {
  while (true) {
    const choice = yield* take(
      (action: Action) => sendPayment.match(action) || isReturnToPage(action)
    )
    // A link can lead away from the confirmation, to a payment that isn't the page's.
    if (!sendPayment.match(choice) || choice.payload.recipient.address !== address) return false
    const isEnd = endsPayment(choice.payload.confirmation)
    while (true) {
      const news = yield* take(
        (action: Action) => isEnd(action) || bidaliPaymentRequested.match(action)
      )
      if (sendPaymentSuccess.match(news)) return yield* call(awaitPending, news)
      const screen = yield* select((state: StoreState) => state.app.activeScreen)
      const isAtPage = screen === Screens.BidaliScreen
      if (isAtPage) return bidaliPaymentRequested.match(news) && news
      if (isEnd(news)) break
    }
  }
}

/** Has the user confirm what the gift-card page asks for, and tells the page how it ended. */
export function* bidaliPaymentRequest({ payload }: Charge): SagaGenerator<void> {
  const { amount, description, chargeId, onPaymentSent, onCancelled } = payload
  const address = payload.address.toLowerCase()
  Logger.debug(
    TAG,
    `Send ${amount} ${payload.currency} to ${address} for ${description} (${chargeId})`
  )
  const currency = resolveCurrency(payload.currency)
  if (!currency) throw new Error(`Unsupported payment currency from Bidali: ${payload.currency}`)
  const token = (yield* select(tokensByCurrencySelector))[currency]
  if (!token) throw new Error(`No token ID found for currency: ${currency}`)

  const thumbnailPath = BIDALI_LOGO_URL
  navigate(Screens.SendConfirmationModal, {
    transactionData: {
      recipient: { address, name: NAME, thumbnailPath, recipientType: RecipientType.Address },
      tokenId: token.tokenId,
      tokenAddress: token.address,
      tokenAmount: new BigNumber(amount),
      inputAmount: new BigNumber(amount),
      amountIsInLocalCurrency: false,
    },
    origin: SendOrigin.Bidali,
    isFromScan: false,
  })

  const outcome = yield* call(awaitOutcome, address)
  if (outcome) {
    yield* put(updateKnownAddresses({ [address]: { name: NAME, imageUrl: thumbnailPath ?? null } }))
  }
  if (outcome === true) {
    Logger.debug(TAG, 'Payment Sent')
    onPaymentSent()
  } else if (outcome) {
    // The page takes what it hears for the end of the card that it has asked for last.
    yield* call(bidaliPaymentRequest, outcome)
  } else {
    Logger.debug(TAG, 'Cancelled')
    onCancelled()
  }
}
