import { FIREBASE_ENABLED } from 'src/config'
import { bidaliPaymentRequested } from 'src/fiatExchanges/actions'
import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import { completionFetched } from 'src/transactions/feed/newer/actions'
import { updateTransactions } from 'src/transactions/slice'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { call, spawn, takeEvery, takeLeading } from 'typed-redux-saga'

const loadTagging = () => import('src/fiatExchanges/taggingSaga')

export function* watchBidaliPaymentRequests() {
  yield* takeLeading(
    bidaliPaymentRequested,
    safely(lazily(() => import('src/fiatExchanges/bidaliSaga'), 'bidaliPaymentRequest'))
  )
}

export function* watchNewFeedTransactions() {
  yield* takeEvery(
    [updateTransactions, completionFetched],
    safely(lazily(loadTagging, 'tagTxsWithProviderInfo'))
  )
}

function* startLogoImport() {
  yield* call(afterFirstScreen)
  yield* call(lazily(loadTagging, 'importProviderLogos'))
}

export function* fiatExchangesSaga() {
  yield* spawn(watchBidaliPaymentRequests)
  if (!FIREBASE_ENABLED) return
  yield* spawn(watchNewFeedTransactions)
  yield* spawn(startLogoImport)
}
