/*
 * Links the fiat account that the user has entered with the quote's provider, then decides which
 * screen comes next. If addAccount throws, reportFailure logs, tracks and shows the error, and the
 * saga ends. Otherwise the account's use is dispatched and, where the quote has a KYC schema,
 * awaitVerdict reads the status. An approved user, or one whose quote has no schema, goes on to
 * the review; with another status showKycStatus takes over. submitFiatAccountCompleted ends both
 * paths: first thing after a failure, last thing after a success.
 */
import { showError, showMessage } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import { linkProperties, usedWith } from 'src/fiatconnect/chosenQuote'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import { SCREEN_CHANGE_TIME, TAG } from 'src/fiatconnect/consts'
import { FiatConnectClientError } from 'src/fiatconnect/errors'
import { readKycStatus, showKycStatus, unrecognized } from 'src/fiatconnect/kycSaga'
import type { QuoteParams } from 'src/fiatconnect/routes'
import {
  type submitFiatAccount,
  submitFiatAccountCompleted,
  submitFiatAccountKycApproved,
} from 'src/fiatconnect/slice'
import {
  type ChosenQuote,
  type FiatAccount,
  FiatConnectKycStatus,
  type KycSchema,
} from 'src/fiatconnect/types'
import { translator } from 'src/i18n/translator'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { call, delay, put } from 'typed-redux-saga'

/** In ms. Many providers decide on an identity within moments, which spares the user the pending screen. */
const KYC_WAIT = 3000

export function* handleSubmitFiatAccount(
  { payload }: ReturnType<typeof submitFiatAccount>,
  visit: Visit
) {
  const { flow, quote, fiatAccountData } = payload
  let fiatAccount: FiatAccount
  try {
    fiatAccount = yield* call(addAccount, quote, fiatAccountData)
  } catch (error) {
    yield* put(submitFiatAccountCompleted())
    yield* call(reportFailure, payload, ensureError(error))
    return
  }
  const provider = quote.getProviderName()
  yield* put(showMessage(translator.t('fiatDetailsScreen.addFiatAccountSuccess', { provider })))
  AppAnalytics.track(FiatExchangeEvents.cico_fiat_details_success, linkProperties(payload))
  yield* put(usedWith(quote, fiatAccount))

  const goOn = visit.goOnAlsoBehind // the form would link the same account again
  const kycSchema = quote.getKycSchema()
  // Without a schema this stays undefined and the review opens with no wait. With one,
  // awaitVerdict turns its own failures into KycPending, so nothing thrown there can undo the
  // success already shown.
  const status = kycSchema && (yield* call(awaitVerdict, quote, kycSchema))
  if (status && status !== FiatConnectKycStatus.KycApproved) {
    showKycStatus(goOn, status, quote)
  } else {
    if (status) {
      // The approval is dispatched before the pause, so the form has SCREEN_CHANGE_TIME in that
      // state before the review replaces it.
      yield* put(submitFiatAccountKycApproved())
      yield* delay(SCREEN_CHANGE_TIME)
    }
    goOn(Screens.FiatConnectReview, { flow, normalizedQuote: quote, fiatAccount })
  }
  // Completion waits until the next screen has had time to come in; without the delay the
  // submission would end while the form may still be in view.
  yield* delay(SCREEN_CHANGE_TIME)
  yield* put(submitFiatAccountCompleted())
}

async function addAccount(quote: ChosenQuote, data: Record<string, string>): Promise<FiatAccount> {
  const providerId = quote.getProviderId()
  const client = await getFiatConnectClient(
    providerId,
    quote.getProviderBaseUrl(),
    quote.getProviderApiKey()
  )
  const fiatAccountSchema = quote.getFiatAccountSchema()
  // The providerId comes last in the spread, so it wins over a field of that name in the
  // provider's answer.
  return { ...(await client.addFiatAccount({ fiatAccountSchema, data })), providerId }
}

/** The account is linked by now, so a status that can't be had is no failure: it counts as pending. */
function* awaitVerdict(quote: ChosenQuote, kycSchema: KycSchema) {
  yield* delay(KYC_WAIT)
  try {
    const { status } = yield* call(readKycStatus, quote, kycSchema)
    // A provider that has just linked an account under this schema should know the identity. The
    // throw lands in the catch below, so KycNotCreated ends as KycPending.
    if (status === FiatConnectKycStatus.KycNotCreated) throw unrecognized(status, quote)
    return status
  } catch (error) {
    Logger.error(
      TAG,
      `Error while checking KYC status after successfully submitting fiat account: ${ensureError(error)}`
    )
    return FiatConnectKycStatus.KycPending
  }
}

function* reportFailure(params: QuoteParams, error: Error) {
  const code = error instanceof FiatConnectClientError ? error.fiatConnectError : undefined
  Logger.error(TAG, `Error adding fiat account: ${code ?? error.message}`)
  AppAnalytics.track(FiatExchangeEvents.cico_fiat_details_error, {
    ...linkProperties(params),
    fiatConnectError: code,
    error: error.message,
  })
  // The order matters: a refused PIN is named first, then an account that the provider already
  // has, and whatever is left gets the general text.
  const text = isPinInputCancelled(error)
    ? ErrorMessages.PIN_INPUT_CANCELED
    : code === 'ResourceExists'
      ? ErrorMessages.FIATCONNECT_ADD_ACCOUNT_EXISTS
      : ErrorMessages.FIATCONNECT_ADD_ACCOUNT_FAILED
  yield* put(showError(text, undefined, { provider: params.quote.getProviderName() }))
}
