import { setPhoneNumber } from 'src/account/actions'
import { cancellable } from 'src/api/cancellable'
import { phoneNumberVerificationCompleted } from 'src/app/actions'
import {
  fetchCurrentRate,
  fetchCurrentRateFailure,
  fetchCurrentRateSuccess,
  selectPreferredCurrency,
} from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { keepCurrent } from 'src/networkInfo/keepAsking'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { put, select, spawn, take, takeLatest } from 'typed-redux-saga'

const TAG = 'localCurrency/saga'

/** How many units of a currency one unit of the source currency buys. */
export async function fetchExchangeRate(
  sourceCurrencyCode: LocalCurrencyCode,
  currencyCode: LocalCurrencyCode,
  signal?: AbortSignal
): Promise<string> {
  if (sourceCurrencyCode === currencyCode) {
    return '1'
  }
  const { requestExchangeRate } = await import('src/localCurrency/api')
  const rate = await requestExchangeRate(sourceCurrencyCode, currencyCode, signal)
  Logger.info(TAG, 'Fetched exchange rate for', sourceCurrencyCode, '->', currencyCode, ':', rate)
  return rate
}

export function* fetchLocalCurrencyRateSaga() {
  try {
    const currencyCode = yield* select(getLocalCurrencyCode)
    if (!currencyCode) {
      throw new Error("Can't fetch local currency rate without a currency code")
    }
    const rate = yield* cancellable((signal) =>
      fetchExchangeRate(LocalCurrencyCode.USD, currencyCode, signal)
    )
    yield* put(fetchCurrentRateSuccess(currencyCode, rate, Date.now()))
  } catch (error) {
    Logger.error(`${TAG}@fetchLocalCurrencyRateSaga`, 'Failed to fetch local currency rate', error)
    yield* put(fetchCurrentRateFailure())
  }
}

export function* watchFetchCurrentRate() {
  yield* takeLatest(fetchCurrentRate, safely(fetchLocalCurrencyRateSaga))
  yield* keepCurrent(() => fetchCurrentRate(true), {
    succeeded: fetchCurrentRateSuccess,
    failed: fetchCurrentRateFailure,
    lifetime: ONE_HOUR_IN_MILLIS,
  })
}

/** Asks for the rate at start and whenever the currency may have become another. */
export function* watchSelectPreferredCurrency() {
  while (true) {
    yield* put(fetchCurrentRate())
    yield* take([selectPreferredCurrency, setPhoneNumber, phoneNumberVerificationCompleted])
  }
}

export function* localCurrencySaga() {
  yield* spawn(watchFetchCurrentRate)
  yield* spawn(watchSelectPreferredCurrency)
}
