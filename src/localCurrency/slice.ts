import type { UnknownAction } from '@reduxjs/toolkit'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import { getRehydratePayload, REHYDRATE } from 'src/store/rehydrate'

export interface State {
  isLoading: boolean
  /** The last fetch of the rate failed. */
  error: boolean
  /** How many units of `fetchedCurrencyCode` one US dollar buys. */
  usdToLocalRate: string | null
  /** In ms. */
  lastSuccessfulUpdate?: number
  fetchedCurrencyCode?: LocalCurrencyCode
  /** Absent until the user chooses one. */
  preferredCurrencyCode?: LocalCurrencyCode
}

export enum Actions {
  FETCH_CURRENT_RATE = 'LOCAL_CURRENCY/FETCH_CURRENT_RATE',
  FETCH_CURRENT_RATE_SUCCESS = 'LOCAL_CURRENCY/FETCH_CURRENT_RATE_SUCCESS',
  FETCH_CURRENT_RATE_FAILURE = 'LOCAL_CURRENCY/FETCH_CURRENT_RATE_FAILURE',
  SELECT_PREFERRED_CURRENCY = 'LOCAL_CURRENCY/SELECT_PREFERRED_CURRENCY',
}

export const fetchCurrentRate = () => ({ type: Actions.FETCH_CURRENT_RATE as const })

export const fetchCurrentRateSuccess = (
  currencyCode: LocalCurrencyCode,
  usdToLocalRate: string,
  now: number
) => ({
  type: Actions.FETCH_CURRENT_RATE_SUCCESS as const,
  currencyCode,
  usdToLocalRate,
  now,
})

export const fetchCurrentRateFailure = () => ({
  type: Actions.FETCH_CURRENT_RATE_FAILURE as const,
})

export const selectPreferredCurrency = (currencyCode: LocalCurrencyCode) => ({
  type: Actions.SELECT_PREFERRED_CURRENCY as const,
  currencyCode,
})

type ActionTypes =
  | ReturnType<typeof fetchCurrentRate>
  | ReturnType<typeof fetchCurrentRateSuccess>
  | ReturnType<typeof fetchCurrentRateFailure>
  | ReturnType<typeof selectPreferredCurrency>

const initialState: State = { isLoading: false, error: false, usdToLocalRate: null }

export function reducer(state: State = initialState, unknownAction: UnknownAction): State {
  if (unknownAction.type === REHYDRATE) {
    return {
      ...state,
      ...getRehydratePayload<State>(unknownAction, 'localCurrency'),
      isLoading: false,
      error: false,
    }
  }
  const action = unknownAction as ActionTypes
  switch (action.type) {
    case Actions.FETCH_CURRENT_RATE:
      return { ...state, isLoading: true, error: false }
    case Actions.FETCH_CURRENT_RATE_SUCCESS:
      return {
        ...state,
        isLoading: false,
        error: false,
        usdToLocalRate: action.usdToLocalRate,
        lastSuccessfulUpdate: action.now,
        fetchedCurrencyCode: action.currencyCode,
      }
    // An older rate of the same currency is better than none.
    case Actions.FETCH_CURRENT_RATE_FAILURE:
      return { ...state, isLoading: false, error: true }
    case Actions.SELECT_PREFERRED_CURRENCY:
      return { ...state, preferredCurrencyCode: action.currencyCode }
    default:
      return state
  }
}
