import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import * as actions from 'src/fiatconnect/slice'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLatest, takeLeading } from 'typed-redux-saga'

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
const watchFiatConnectTransfers = () =>
  takeLeading(actions.createFiatConnectTransfer, safely(transfer))
const watchFetchFiatConnectProviders = () =>
  takeLeading(actions.fetchFiatConnectProviders, safely(fetchProviders))
const watchAttemptReturnUserFlow = () =>
  takeLeading(actions.attemptReturnUserFlow, safely(attemptReturn))
const watchSelectFiatConnectQuote = () =>
  takeLeading(actions.selectFiatConnectQuote, safely(selectQuote))
const watchRefetchQuote = () => takeLeading(actions.refetchQuote, safely(refetchQuote))
const watchSubmitFiatAccount = () => takeLeading(actions.submitFiatAccount, safely(submitAccount))
const watchKycTryAgain = () => takeLeading(actions.kycTryAgain, safely(kycTryAgain))
const watchPostKyc = () => takeLeading(actions.postKyc, safely(postKyc))

export function* fiatConnectSaga() {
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
