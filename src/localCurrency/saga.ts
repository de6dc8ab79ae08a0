import BigNumber from 'bignumber.js'
import { setPhoneNumber } from 'src/account/actions'
import { phoneNumberVerificationCompleted } from 'src/app/actions'
import {
  fetchCurrentRate,
  fetchCurrentRateFailure,
  fetchCurrentRateSuccess,
  selectPreferredCurrency,
} from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { fetchWithTimeout } from 'src/utils/fetchWithTimeout'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { gql } from 'src/utils/text'
import { networkConfig } from 'src/web3/networkConfig'
import { call, put, select, spawn, take, takeLatest } from 'typed-redux-saga'

const TAG = 'localCurrency/saga'

const exchangeRateQuery = gql`
  query ExchangeRate($currencyCode: String!, $sourceCurrencyCode: String) {
    currencyConversion(currencyCode: $currencyCode, sourceCurrencyCode: $sourceCurrencyCode) {
      rate
    }
  }
`

/** How many units of a currency one unit of the source currency buys. */
export async function fetchExchangeRate(
  sourceCurrencyCode: LocalCurrencyCode,
  currencyCode: LocalCurrencyCode
): Promise<string> {
  if (sourceCurrencyCode === currencyCode) {
    return '1'
  }
  const response = await fetchWithTimeout(`${networkConfig.blockchainApiUrl}/graphql`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
    body: JSON.stringify({
      query: exchangeRateQuery,
      variables: { currencyCode, sourceCurrencyCode },
    }),
  })
  if (!response.ok) {
    throw new Error(`Failed to fetch exchange rate: ${response.status} ${response.statusText}`)
  }
  const { data } = await response.json()
  const rate = new BigNumber(data?.currencyConversion?.rate ?? Number.NaN)
  if (!rate.isFinite() || rate.lte(0)) {
    throw new Error(`Invalid response data ${JSON.stringify(data)}`)
  }
  Logger.info(
    TAG,
    'Fetched exchange rate for',
    sourceCurrencyCode,
    '->',
    currencyCode,
    ':',
    rate.toFixed()
  )
  return rate.toFixed()
}

export function* fetchLocalCurrencyRateSaga() {
  try {
    const currencyCode = yield* select(getLocalCurrencyCode)
    if (!currencyCode) {
      throw new Error("Can't fetch local currency rate without a currency code")
    }
    const rate = yield* call(fetchExchangeRate, LocalCurrencyCode.USD, currencyCode)
    yield* put(fetchCurrentRateSuccess(currencyCode, rate, Date.now()))
  } catch (error) {
    Logger.error(`${TAG}@fetchLocalCurrencyRateSaga`, 'Failed to fetch local currency rate', error)
    yield* put(fetchCurrentRateFailure())
  }
}

export function* watchFetchCurrentRate() {
  yield* takeLatest(fetchCurrentRate, safely(fetchLocalCurrencyRateSaga))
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
