import { showErrorOrFallback } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { chooseAgain } from 'src/fiatconnect/chosenQuote'
import { SCREEN_CHANGE_TIME, TAG } from 'src/fiatconnect/consts'
import { _checkFiatAccountAndNavigate } from 'src/fiatconnect/fiatAccountsSaga'
import { deleteKyc, getKycStatus, postKyc } from 'src/fiatconnect/inHouseLiquidity'
import {
  cacheQuoteParams,
  type kycTryAgain,
  kycTryAgainCompleted,
  personaFinished,
  type postKyc as postKycAction,
} from 'src/fiatconnect/slice'
import { type ChosenQuote, FiatConnectKycStatus, type KycSchema } from 'src/fiatconnect/types'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { call, delay, put } from 'typed-redux-saga'

export const unrecognized = (status: string | undefined, quote: ChosenQuote) =>
  new Error(
    `Unrecognized FiatConnect KYC status "${status}" while attempting to handle quote selection for provider ${quote.getProviderId()}`
  )

/** What the quote's provider makes of the user's identity, and how far the user is with Persona. */
export async function readKycStatus(quote: ChosenQuote, kycSchema: KycSchema) {
  const { kycStatus, persona } = await getKycStatus({
    providerInfo: quote.getProviderInfo(),
    kycSchemas: [kycSchema],
  })
  const status = Object.values(FiatConnectKycStatus).find((known) => known === kycStatus[kycSchema])
  if (!status) throw unrecognized(kycStatus[kycSchema], quote)
  return { status, persona }
}

/** Tells the user why the quote can't be taken up now. */
export function showKycStatus(
  goOn: Visit['goOn'],
  status: FiatConnectKycStatus,
  quote: ChosenQuote
) {
  const params = { flow: quote.flow, quote }
  if (status === FiatConnectKycStatus.KycDenied) {
    goOn(Screens.KycDenied, { ...params, retryable: true })
  } else if (status === FiatConnectKycStatus.KycExpired) {
    goOn(Screens.KycExpired, params)
  } else {
    goOn(Screens.KycPending, params)
  }
}

/** Gives the provider the verified identity. Its approval may come days later, as a push message. */
export function* submitKyc(quote: ChosenQuote, kycSchema: KycSchema) {
  yield* call(postKyc, { providerInfo: quote.getProviderInfo(), kycSchema })
  yield* put(
    cacheQuoteParams({
      providerId: quote.getProviderId(),
      kycSchema,
      cachedQuoteParams: {
        cryptoAmount: quote.getCryptoAmount(),
        fiatAmount: quote.getFiatAmount(),
        flow: quote.flow,
        cryptoType: quote.getCryptoCurrency(),
        fiatType: quote.getFiatType(),
      },
    })
  )
}

export function* handlePostKyc(
  { payload: { quote } }: ReturnType<typeof postKycAction>,
  visit: Visit
) {
  try {
    const kycSchema = quote.getKycSchema()
    if (!kycSchema) throw new Error('Unexpected error, quote is missing kyc schema')
    yield* call(submitKyc, quote, kycSchema)
    const kyc = { isKycRequired: true, isKycApproved: false }
    yield* call(_checkFiatAccountAndNavigate, { quote, ...kyc }, visit)
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.debug(
      TAG,
      `handlePostKyc* Error while attempting to post kyc for provider ${quote.getProviderId()}`,
      error
    )
    yield* put(showErrorOrFallback(error, ErrorMessages.PROVIDER_FETCH_FAILED))
    chooseAgain(quote, visit.goOn)
    yield* delay(SCREEN_CHANGE_TIME)
  }
  yield* put(personaFinished())
}

export function* handleKycTryAgain(
  { payload: { quote, flow } }: ReturnType<typeof kycTryAgain>,
  visit: Visit
) {
  try {
    const kycSchema = quote.getKycSchema()
    if (!kycSchema) throw new Error('No KYC Schema found in quote')
    yield* call(deleteKyc, { providerInfo: quote.getProviderInfo(), kycSchema })
    visit.goOn(Screens.KycLanding, { quote, flow, step: 'one' })
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(TAG, 'Kyc try again failed', error)
    yield* put(showErrorOrFallback(error, ErrorMessages.KYC_TRY_AGAIN_FAILED))
  }
  yield* put(kycTryAgainCompleted())
}
