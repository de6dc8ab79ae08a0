import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { purchasesSelector } from 'src/fiatconnect/selectors'
import * as actions from 'src/fiatconnect/slice'
import { CICOFlow } from 'src/fiatExchanges/types'
import { onVisit } from 'src/navigator/visits'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeadingOfEach } from 'src/utils/takeLeadingOfEach'
import { select, spawn, takeLatest, takeLeading } from 'typed-redux-saga'

const quotes = () => import('src/fiatconnect/quotesSaga')
const selection = () => import('src/fiatconnect/selectionSaga')
const kyc = () => import('src/fiatconnect/kycSaga')
const unreachable = () => showError(ErrorMessages.PROVIDER_FETCH_FAILED)
const error = 'Could not load the workflow'

const fetchProviders = lazily(quotes, 'handleFetchFiatConnectProviders', () => [
  actions.fetchFiatConnectProvidersFailed(),
])
const fetchQuotes = lazily(quotes, 'handleFetchFiatConnectQuotes', () => [
  actions.fetchFiatConnectQuotesFailed({ error }),
])
const refetchQuote = lazily(selection, 'handleRefetchQuote', () => [
  actions.refetchQuoteFailed({ error }),
])
const attemptReturn = lazily(selection, 'handleAttemptReturnUserFlow', () => [
  unreachable(),
  actions.attemptReturnUserFlowCompleted(),
])
const selectQuote = lazily(selection, 'handleSelectFiatConnectQuote', () => [
  unreachable(),
  actions.selectFiatConnectQuoteCompleted(),
])
const postKyc = lazily(kyc, 'handlePostKyc', () => [unreachable(), actions.personaFinished()])
const kycTryAgain = lazily(kyc, 'handleKycTryAgain', () => [
  showError(ErrorMessages.KYC_TRY_AGAIN_FAILED),
  actions.kycTryAgainCompleted(),
])
const submitAccount = lazily(
  () => import('src/fiatconnect/submitAccountSaga'),
  'handleSubmitFiatAccount',
  () => [unreachable(), actions.submitFiatAccountCompleted()]
)
const transfer = lazily(
  () => import('src/fiatconnect/transferSaga'),
  'handleCreateFiatConnectTransfer',
  ({ payload: { flow, fiatConnectQuote } }) => [
    actions.createFiatConnectTransferFailed({ flow, quoteId: fiatConnectQuote.getQuoteId() }),
  ]
)

// The answer to an earlier search must not stand for the token and amount that are on screen now.
const watchFetchFiatConnectQuotes = () =>
  takeLatest(actions.fetchFiatConnectQuotes, safely(fetchQuotes))
function* watchFiatConnectTransfers() {
  const buy = safely(transfer)
  const sell = asPayment(buy, ({ payload: { flow, fiatConnectQuote } }) =>
    actions.createFiatConnectTransferCancelled({ flow, quoteId: fiatConnectQuote.getQuoteId() })
  )
  yield* takeLeadingOfEach(
    actions.createFiatConnectTransfer,
    ({ payload }) => payload.fiatConnectQuote.getQuoteId(),
    (action) => (action.payload.flow === CICOFlow.CashOut ? sell(action) : buy(action))
  )
}
const watchFetchFiatConnectProviders = () =>
  takeLeading(actions.fetchFiatConnectProviders, safely(fetchProviders))
// A user who corrects the amount or the choice while these workflows run wants the review of the last one.
function* watchAttemptReturnUserFlow() {
  const attemptHere = onVisit(safely(attemptReturn))
  yield* takeLatest(
    [actions.attemptReturnUserFlow, actions.attemptReturnUserFlowCancelled],
    function* (action) {
      if (actions.attemptReturnUserFlow.match(action)) yield* attemptHere(action)
    }
  )
}
const watchSelectFiatConnectQuote = () =>
  takeLatest(actions.selectFiatConnectQuote, onVisit(safely(selectQuote)))
const watchRefetchQuote = () => takeLatest(actions.refetchQuote, onVisit(safely(refetchQuote)))
const watchSubmitFiatAccount = () =>
  takeLeading(actions.submitFiatAccount, onVisit(safely(submitAccount)))
const watchKycTryAgain = () => takeLeading(actions.kycTryAgain, onVisit(safely(kycTryAgain)))
const watchPostKyc = () => takeLeading(actions.postKyc, onVisit(safely(postKyc)))

/** Asks again for the purchases that an earlier run left without an answer. */
function* resumePurchases() {
  const resume = lazily(() => import('src/fiatconnect/purchaseSaga'), 'resumePurchase')
  for (const purchase of yield* select(purchasesSelector)) yield* spawn(safely(resume), purchase)
}

export function* fiatConnectSaga() {
  yield* resumePurchases()
  yield* watchFetchFiatConnectQuotes()
  yield* watchFiatConnectTransfers()
  yield* watchFetchFiatConnectProviders()
  yield* watchAttemptReturnUserFlow()
  yield* watchSelectFiatConnectQuote()
  yield* watchRefetchQuote()
  yield* watchSubmitFiatAccount()
  yield* watchKycTryAgain()
  yield* watchPostKyc()
}
