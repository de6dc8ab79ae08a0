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

export function* fiatConnectSaga() {
  // The answer to an earlier search must not stand for the token and amount that are on screen now.
  yield* takeLatest(actions.fetchFiatConnectQuotes, safely(fetchQuotes))
  yield* takeLeading(actions.createFiatConnectTransfer, safely(transfer))
  yield* takeLeading(actions.fetchFiatConnectProviders, safely(fetchProviders))
  yield* takeLeading(actions.attemptReturnUserFlow, safely(attemptReturn))
  yield* takeLeading(actions.selectFiatConnectQuote, safely(selectQuote))
  yield* takeLeading(actions.refetchQuote, safely(refetchQuote))
  yield* takeLeading(actions.submitFiatAccount, safely(submitAccount))
  yield* takeLeading(actions.kycTryAgain, safely(kycTryAgain))
  yield* takeLeading(actions.postKyc, safely(postKyc))
}
