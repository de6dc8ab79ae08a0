/*
 * Runs the asking loops on a real store with fake timers and counts how often a service without
 * answers is asked. The same expectations go through the workflow and the hook, so both have to
 * keep a similar rhythm. Two more tests cover many loops that fail together and prices that must
 * be renewed for two days. Time passes only when a test advances the clock, which Date.now()
 * follows as well.
 */
import { type Action, configureStore } from '@reduxjs/toolkit'
import { act, renderHook } from '@testing-library/react'
import { createElement, type PropsWithChildren } from 'react'
import { Provider } from 'react-redux'
import createSagaMiddleware from 'redux-saga'
import { setAppState } from 'src/app/actions'
import { TIME_UNTIL_TOKEN_INFO_BECOMES_STALE } from 'src/config'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { keepAsking } from 'src/networkInfo/keepAsking'
import { usePolling } from 'src/networkInfo/usePolling'
import { rootReducer } from 'src/root/rootReducer'
import { watchFetchBalance } from 'src/tokens/saga'
import { fetchTokenBalances } from 'src/tokens/slice'
import { setAccount } from 'src/web3/actions'
import 'testing/store'
import { localToken } from 'testing/tokens'
import { call } from 'typed-redux-saga'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

/** Gets no answer. */
const ask = jest.fn(() => false)

/**
 * Gives each caller a fresh store, so no state passes between tests. The middleware can run a saga
 * only once configureStore has mounted it, so both are handed out together.
 */
function start() {
  const sagaMiddleware = createSagaMiddleware()
  const store = configureStore({
    reducer: rootReducer,
    middleware: (getDefault) => getDefault().concat(sagaMiddleware),
  })
  return { store, run: sagaMiddleware.run }
}

/**
 * Each way starts its loop and returns the store whose actions steer it.
 */
const ways = {
  'a workflow': () => {
    const { store, run } = start()
    run(keepAsking, function* () {
      return yield* call(ask)
    })
    return store
  },
  'a list on screen': () => {
    const { store } = start()
    const wrapper = ({ children }: PropsWithChildren) =>
      createElement(Provider, { store, children })
    // The hook wants to know whether the poll failed, the workflow whether it was answered, so the
    // false of ask is turned into true here.
    renderHook(() => usePolling(async () => !ask(), ''), { wrapper })
    return store
  },
}

beforeEach(() => void jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

test.each(Object.entries(ways))(
  '%s asks a dead service less and less often, and at once when there is hope',
  async (_, begin) => {
    const { dispatch } = begin()
    /** How often the service is asked from then on. */
    const countedIn = async (time: number, change?: Action) => {
      ask.mockClear()
      // Dispatched after the count is cleared, so that a request set off by the change itself is
      // counted.
      if (change) act(() => void dispatch(change))
      await act(() => jest.advanceTimersByTimeAsync(time))
      return ask.mock.calls.length
    }
    expect(await countedIn(10 * MINUTE)).toBeGreaterThan(await countedIn(10 * MINUTE))
    await countedIn(HOUR)
    const hourly = await countedIn(HOUR)
    // Twelve an hour is one every five minutes, the larger number that both loops hand to
    // growingPause. Sixteen leaves room for pauses down to 60 / 16 = 3.75 minutes.
    expect(hourly).toBeGreaterThanOrEqual(12)
    expect(hourly).toBeLessThanOrEqual(16)

    expect(await countedIn(24 * HOUR, setAppState('background'))).toBe(0)
    // No time passes here, so the request has to come from the return itself and not from a timer.
    expect(await countedIn(0, setAppState('active'))).toBe(1)
    await countedIn(HOUR, setNetworkConnectivity(false))
    expect(await countedIn(0, setNetworkConnectivity(true))).toBe(1)
  }
)

test('wallets that a service has failed together come back to it one by one', async () => {
  // Requests for each second of the fake clock, from all the wallets together.
  const times = new Map<number, number>()
  const askInVain = () => {
    const second = Math.floor(Date.now() / 1000)
    times.set(second, (times.get(second) ?? 0) + 1)
    return false
  }
  const { run } = start()
  for (let wallet = 0; wallet < 100; wallet++) {
    run(keepAsking, function* () {
      return yield* call(askInVain)
    })
  }
  await jest.advanceTimersByTimeAsync(HOUR)
  // The first hour gives the loops time to drift apart. Only the second is judged.
  times.clear()
  await jest.advanceTimersByTimeAsync(HOUR)
  // In step, all 100 wallets would ask within the same second and the maximum would be 100.
  expect(Math.max(...times.values())).toBeLessThan(20)
})

const mockToken = { ...localToken('CELO'), priceUsd: '0.5' }
// Jest lifts this call above the imports and lets the factory use the outer variable because its
// name starts with mock. The token is read only when the functions run, by which time it is set.
jest.mock('src/tokens/api', () => ({
  getTokensInfo: async () => ({
    [mockToken.tokenId]: { ...mockToken, priceFetchedAt: Date.now() },
  }),
  fetchTokenBalancesForAddressByTokenId: async () => ({
    byTokenId: { [mockToken.tokenId]: { tokenId: mockToken.tokenId, balance: '1' } },
    networksWithGaps: [],
  }),
}))

test('prices stay current, however long the app is in sight', async () => {
  const { store, run } = start()
  store.dispatch(setAccount(`0x${'1'.repeat(40)}`))
  run(watchFetchBalance)
  // The only request made by hand. What renews the price during the next 48 hours has to come from
  // the watcher.
  store.dispatch(fetchTokenBalances({ showLoading: false }))
  await jest.advanceTimersByTimeAsync(48 * HOUR)
  const { priceFetchedAt } = store.getState().tokens.tokenBalances[mockToken.tokenId]!
  expect(Date.now() - priceFetchedAt!).toBeLessThan(TIME_UNTIL_TOKEN_INFO_BECOMES_STALE)
})
