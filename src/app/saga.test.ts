/*
 * Runs one saga at a time against the real root reducer and checks the state and the platform
 * calls that follow. Tests dispatch the actions that the app would and move a faked Date.now, so
 * intervals of days need no waiting. Analytics and error reporting are replaced by versions whose
 * start always fails, which the start-up test relies on. Navigation and the remote configuration
 * are mocks, so that calls can be counted and answers chosen.
 */
import { configureStore } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { Linking } from 'react-native'
import createSagaMiddleware, { type Saga } from 'redux-saga'
import { inAppReviewRequested, openUrl, setAppState, setRequirePinOnAppOpen } from 'src/app/actions'
import { appInit, appRemoteFeatureFlagSaga, appSaga } from 'src/app/saga'
import { AppState } from 'src/app/types'
import { fetchRemoteConfigValues } from 'src/firebase/remoteConfig'
import type { RemoteConfigValues } from 'src/firebase/types'
import { translator } from 'src/i18n/translator'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { experiments } from 'src/platform/experiments'
import { inAppReview } from 'src/platform/inAppReview'
import { keychain } from 'src/platform/keychain'
import { rootReducer } from 'src/root/rootReducer'
import { sendPaymentSuccess } from 'src/send/actions'
import { pause } from 'src/utils/waiting'
import { setAccount } from 'src/web3/actions'
import 'testing/store'

// track does nothing, while init rejects, as one of the start-up steps that must not stop the
// others.
jest.mock('src/analytics/AppAnalytics', () => ({
  AppAnalytics: { track: () => {}, init: () => Promise.reject(new Error('no analytics')) },
}))
jest.mock('src/sentry/Sentry', () => ({
  initializeSentry: () => Promise.reject(new Error('no error reports')),
}))
jest.mock('src/navigator/NavigationService', () => ({ navigate: jest.fn() }))
jest.mock('src/firebase/remoteConfig', () => ({ fetchRemoteConfigValues: jest.fn() }))

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE
const START = Date.UTC(2026, 0, 1)

/** The real state with one workflow of the app. */
function start(saga: Saga) {
  const sagaMiddleware = createSagaMiddleware()
  const store = configureStore({
    reducer: rootReducer,
    // Payment actions carry a BigNumber, which the serializability check would report as a value
    // that doesn't belong in an action.
    middleware: (getDefault) =>
      getDefault({ serializableCheck: false, immutableCheck: false }).concat(sagaMiddleware),
  })
  // A saga can only be run once its middleware is part of a store, so this comes after
  // configureStore. The task is handed out for tests that wait for its end.
  const task = sagaMiddleware.run(saga)
  return { ...store, task }
}

/**
 * Replaces only Date.now; timers stay real, so the pause below still ends.
 */
const atTime = (time: number) => jest.spyOn(Date, 'now').mockReturnValue(time)
const settled = () => pause(20)

beforeEach(() => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
  atTime(START)
})
afterEach(() => jest.restoreAllMocks())

// The absence is measured from "background", dispatched at START. Exactly 30,000 ms is not yet too
// long and 30,001 is. A negative absence locks as well, while a state other than "active" doesn't,
// even after a day.
test.each([
  [true, 30_000, 'active', false],
  [true, 30_001, 'active', true],
  [true, -DAY, 'active', true], // the phone's clock was set back
  [true, DAY, 'background', false],
  [false, DAY, 'active', false],
])('PIN setting %s, %i ms away, then %s: locked %s', (requirePin, away, state, locked) => {
  const { dispatch, getState } = start(appSaga)
  dispatch(setRequirePinOnAppOpen(requirePin))
  dispatch(setAppState('background'))
  atTime(START + away)
  dispatch(setAppState(state))
  expect(getState().app.locked).toBe(locked)
})

test('an app that starts out of sight knows it', () => {
  // On the web AppState takes its current state from the document, so a hidden document means
  // "background" before any change event.
  jest.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  const { getState } = start(appSaga)
  expect(getState().app.appState).toBe(AppState.Background)
})

test('a failed fetch of the remote configuration is made up for at the next activation', async () => {
  const fetch = jest.mocked(fetchRemoteConfigValues)
  const values = {
    networkTimeoutSeconds: 7,
    sentryNetworkErrors: [],
  } as Partial<RemoteConfigValues>
  // Only the first call fails; those after it get the values.
  fetch.mockRejectedValueOnce(new Error('no connection'))
  fetch.mockResolvedValue(values as RemoteConfigValues)

  const { dispatch, getState } = start(appRemoteFeatureFlagSaga)
  // Leaves the app and comes back after the given minutes on the faked clock, then gives the
  // number of fetches so far. The steps add up, since each one starts from the time the last one
  // set.
  const returnAfter = async (minutes: number) => {
    dispatch(setAppState('background'))
    atTime(Date.now() + minutes * MINUTE)
    dispatch(setAppState('active'))
    await settled()
    return fetch.mock.calls.length
  }
  await settled()
  // The failure at the start was call 1, and the return at minute 1 makes call 2, which succeeds.
  // At minute 61 exactly an hour has passed and nothing is fetched; at minute 62 call 3 follows.
  expect(await returnAfter(1)).toBe(2)
  expect(getState().app.networkTimeoutSeconds).toBe(7)
  expect(await returnAfter(60)).toBe(2)
  expect(await returnAfter(1)).toBe(3)
  expect(await returnAfter(-365 * 24 * 60)).toBe(4) // the phone's clock was set back
})

// Each row changes one condition and leaves the others favourable. An interval of exactly 120 days
// is enough; one millisecond less isn't.
test.each([
  ['first time', null, {}, true],
  ['120 days after the last time', 120 * DAY, {}, true],
  ['a moment earlier', 120 * DAY - 1, {}, false],
  ['without a wallet', null, { account: '' }, false],
  ['with the gate closed', null, { isOpen: false }, false],
  ['without a store that takes reviews', null, { isAvailable: false }, false],
])('after a payment a review is asked for: %s', async (_, sinceLast, conditions, expected) => {
  const { account, isOpen, isAvailable } = {
    account: '0x1',
    isOpen: true,
    isAvailable: true,
    ...conditions,
  }
  experiments.overrideGate('app_review', isOpen)
  jest.spyOn(inAppReview, 'isAvailable').mockResolvedValue(isAvailable)
  const request = jest.spyOn(inAppReview, 'request').mockResolvedValue()

  const { dispatch, getState } = start(appSaga)
  // An empty account is not dispatched at all, so the state stays as it is without a wallet.
  if (account) dispatch(setAccount(account))
  // The earlier request is put into the state through its own action, dated back from START.
  if (sinceLast !== null) dispatch(inAppReviewRequested(START - sinceLast))
  dispatch(
    sendPaymentSuccess({
      confirmation: 'SendConfirmation-1',
      amount: new BigNumber(1),
      tokenId: 'celo-alfajores:native',
    })
  )
  await settled()
  expect(request).toHaveBeenCalledTimes(expected ? 1 : 0)
  // The recorded time is that of this request, not the older one dispatched above.
  if (expected) expect(getState().app.inAppReviewLastInteractionTimestamp).toBe(START)
})

test('a failed request for a review does not count', async () => {
  experiments.overrideGate('app_review', true)
  jest.spyOn(inAppReview, 'isAvailable').mockResolvedValue(true)
  jest.spyOn(inAppReview, 'request').mockRejectedValue(new Error('store closed'))
  const { dispatch, getState } = start(appSaga)
  dispatch(setAccount('0x1'))
  // A finished swap is the other event that leads to a request, sent here by its type string.
  dispatch({ type: 'swap/swapSuccess', payload: { swapId: '1', fromTokenId: 'a', toTokenId: 'b' } })
  await settled()
  // The request rejects before its time is put into the state, so nothing holds back the next
  // attempt.
  expect(getState().app.inAppReviewLastInteractionTimestamp).toBeNull()
})

// The scheme is matched without regard to case, so the second row stays in the app. A mail address
// goes outside although openExternal is false, because only web pages can be shown inside.
test.each([
  ['https://celo.example/a', false, 'in the app'],
  ['HTTPS://celo.example/a', false, 'in the app'],
  ['https://celo.example/a', true, 'outside'],
  ['mailto:help@celo.example', false, 'outside'],
  ['zentavo://wallet/pay', false, 'as a link of the app'],
])('%s with openExternal %s opens %s', (url, openExternal, place) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
  // The mock is shared by all rows, so earlier calls are dropped before this one is judged.
  jest.mocked(navigate).mockClear()
  start(appSaga).dispatch(openUrl(url, openExternal))
  // Both lists are compared in full, so a link that opens in two places fails; for the app's own
  // link both must be empty.
  expect(openURL.mock.calls).toEqual(place === 'outside' ? [[url]] : [])
  expect(jest.mocked(navigate).mock.calls).toEqual(
    place === 'in the app' ? [[Screens.WebViewScreen, { uri: url }]] : []
  )
})

test('start-up steps that fail keep neither the others nor the app from starting', async () => {
  jest.spyOn(keychain, 'getSupportedBiometryType').mockRejectedValue(new Error('no keychain'))
  // An error that escaped a step would reject this promise and fail the test.
  await start(appInit).task.toPromise()
  // The translations started although the steps beside them were rejected.
  expect(translator.t('cancel')).toBe('Cancel')
})
