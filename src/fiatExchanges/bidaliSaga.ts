import type { Action } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { SendOrigin } from 'src/analytics/types'
import { activeScreenChanged } from 'src/app/actions'
import { BIDALI_LOGO_URL } from 'src/config'
import type { bidaliPaymentRequested } from 'src/fiatExchanges/actions'
import { updateKnownAddresses } from 'src/identity/actions'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { RecipientType } from 'src/recipients/types'
import { sendPayment, sendPaymentFailure, sendPaymentSuccess } from 'src/send/actions'
import type { StoreState } from 'src/store/StoreState'
import { resolveCurrency } from 'src/tokens/currencies'
import { tokensByCurrencySelector } from 'src/tokens/selectors'
import { Logger } from 'src/utils/Logger'
import { call, put, select, take } from 'typed-redux-saga'

const TAG = 'fiatExchanges/saga@bidaliPaymentRequest'
const NAME = 'Bidali'

const isReturnToPage = (action: Action) =>
  activeScreenChanged.match(action) && action.payload.activeScreen === Screens.BidaliScreen

/** After a failure the confirmation stays open, so only a payment or going back ends this. */
function* isPaid(address: string) {
  while (true) {
    const choice = yield* take(
      (action: Action) => sendPayment.match(action) || isReturnToPage(action)
    )
    // A link can lead away from the confirmation, to a payment that isn't the page's.
    if (!sendPayment.match(choice) || choice.payload.recipient.address !== address) return false
    const { confirmation } = choice.payload
    const outcome = yield* take(
      (action: Action) =>
        (sendPaymentSuccess.match(action) || sendPaymentFailure.match(action)) &&
        action.payload.confirmation === confirmation
    )
    if (sendPaymentSuccess.match(outcome)) return true
    // The user may have gone back while the payment was under way.
    const screen = yield* select((state: StoreState) => state.app.activeScreen)
    if (screen === Screens.BidaliScreen) return false
  }
}

/** Has the user confirm what the gift-card page asks for, and tells the page how it ended. */
export function* bidaliPaymentRequest({ payload }: ReturnType<typeof bidaliPaymentRequested>) {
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

  if (yield* call(isPaid, address)) {
    Logger.debug(TAG, 'Payment Sent')
    onPaymentSent()
    yield* put(updateKnownAddresses({ [address]: { name: NAME, imageUrl: thumbnailPath ?? null } }))
  } else {
    Logger.debug(TAG, 'Cancelled')
    onCancelled()
  }
}
