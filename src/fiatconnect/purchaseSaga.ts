import type { Action } from '@reduxjs/toolkit'
import { showMessage } from 'src/alert/actions'
import { TAG } from 'src/fiatconnect/consts'
import { FiatConnectClientError } from 'src/fiatconnect/errors'
import { purchasesSelector } from 'src/fiatconnect/selectors'
import { purchaseAnswered, purchaseRequested } from 'src/fiatconnect/slice'
import { clientOf, startTransfer } from 'src/fiatconnect/startTransfer'
import type { TransferRequest } from 'src/fiatconnect/types'
import { CICOFlow } from 'src/fiatExchanges/types'
import { translator } from 'src/i18n/translator'
import { openScreens } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { flushState } from 'src/store/currentStore'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { growingPause } from 'src/utils/waiting'
import { getKeychainAccounts } from 'src/web3/contracts'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, delay, put, select } from 'typed-redux-saga'

/** In ms. */
const LOCKED_PAUSE = 5000

const isSamePurchase = (a: TransferRequest, b: TransferRequest) =>
  a.provider.id === b.provider.id &&
  a.fiatAccountId === b.fiatAccountId &&
  a.quote.fiatType === b.quote.fiatType &&
  a.quote.fiatAmount === b.quote.fiatAmount &&
  a.quote.cryptoType === b.quote.cryptoType

/**
 * Buys once, however often the provider has to be asked: it knows the order by its key. Who orders the
 * same again before the answer has come, as after a restart, gets the answer to the first order.
 *
 * @param unanswered says that the provider may have bought or not
 */
export function* buy(order: TransferRequest, unanswered: Action) {
  const open = yield* select(purchasesSelector)
  const earlier = open.find((purchase) => isSamePurchase(purchase, order))
  if (earlier) return yield* askUntilAnswered(earlier, true, unanswered)

  // What fails up to here has bought nothing.
  yield* call(async () => (await clientOf(order)).signIn())
  yield* put(purchaseRequested(order))
  try {
    yield* call(flushState)
  } catch (error) {
    yield* put(purchaseAnswered(order.idempotencyKey))
    throw error
  }
  return yield* askUntilAnswered(order, false, unanswered)
}

function* askUntilAnswered(
  purchase: TransferRequest,
  wasAskedBefore: boolean,
  unanswered?: Action
) {
  const wallet = yield* select(walletAddressSelector)
  let mayBeMade = wasAskedBefore
  const pause = growingPause(2000, 60_000)
  while (true) {
    try {
      const reply = yield* call(startTransfer, CICOFlow.CashIn, purchase)
      yield* put(purchaseAnswered(purchase.idempotencyKey))
      return reply
    } catch (error) {
      if (error instanceof FiatConnectClientError && error.isVerdict) {
        yield* put(purchaseAnswered(purchase.idempotencyKey))
        if (mayBeMade) yield* call(tellOfFailure)
        throw error
      }
      Logger.warn(TAG, 'The provider may have bought or not', ensureError(error).message)
    }
    mayBeMade = true
    if (unanswered) yield* put(unanswered)
    yield* delay(pause.next())
    yield* call(untilSignInIsSilent, purchase)
    if ((yield* select(walletAddressSelector)) !== wallet) {
      throw new Error('The wallet has been removed')
    }
  }
}

/** The user was told that the purchase is being processed, and may have left its screen since. */
function* tellOfFailure() {
  if (openScreens().some(({ name }) => name === Screens.FiatConnectTransferStatus)) return
  yield* put(showMessage(translator.t('fiatConnectStatusScreen.requestNotCompleted.title')))
}

/** Signing in must not ask for the PIN: nobody would know what the app suddenly wants it for. */
function* untilSignInIsSilent(purchase: TransferRequest) {
  const { session } = yield* call(clientOf, purchase)
  const accounts = yield* call(getKeychainAccounts)
  const address = (yield* select(walletAddressSelector)) ?? ''
  while (!session.isLoggedIn() && !accounts.isUnlocked(address)) yield* delay(LOCKED_PAUSE)
}

/** Learns what became of an order that was still open when the app ended. */
export function* resumePurchase(purchase: TransferRequest) {
  yield* call(untilSignInIsSilent, purchase)
  yield* askUntilAnswered(purchase, true)
}
