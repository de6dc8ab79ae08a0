/*
 * Measures what the analytics saga adds to the dispatch of an action. Two stores start from the
 * same kind of state, filled with made-up tokens and positions, and only one of them runs the
 * saga. The experiments start before either store exists, with each gate opened. Both stores then
 * take the same batches of screen changes in turns, and the two median times become one line of
 * text.
 */
import { configureStore, type Store } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { analyticsSaga } from 'src/analytics/saga'
import { activeScreenChanged } from 'src/app/actions'
import { Screens } from 'src/navigator/Screens'
import { experiments } from 'src/platform/experiments'
import type { Position } from 'src/positions/types'
import { rootReducer } from 'src/root/rootReducer'
import { StatsigFeatureGates } from 'src/statsig/types'
import type { StoreState } from 'src/store/StoreState'
import { NetworkId } from 'src/web3/networks'
import { figure, medianTimes } from './measure'

const ROUNDS = 50
/** The browser's clock is too coarse for one. */
const ACTIONS = 100

/**
 * Pads the index to the 40 hex digits of an address: 255 gives 0x, 38 zeros and ff.
 */
const address = (index: number) => `0x${index.toString(16).padStart(40, '0')}`
const token = (index: number) => ({
  tokenId: `${NetworkId['celo-alfajores']}:${address(index)}`,
  networkId: NetworkId['celo-alfajores'],
  address: address(index),
  symbol: `T${index}`,
  name: `Token ${index}`,
  decimals: 18,
  balance: '1.5',
  priceUsd: '2',
  priceFetchedAt: Date.now(),
})
/**
 * The hundred positions share ten apps: 7, 17 and 27 all belong to app-7.
 */
const position = (index: number): Position => ({
  type: 'contract-position',
  positionId: `position-${index}`,
  appId: `app-${index % 10}`,
  appName: `App ${index % 10}`,
  networkId: NetworkId['celo-alfajores'],
  address: address(index),
  displayProps: { title: `Position ${index}`, description: '', imageUrl: '' },
  tokens: [{ ...token(index), type: 'base-token' }],
  availableShortcutIds: [],
  balanceUsd: '3',
})
const many = <Item>(count: number, item: (index: number) => Item) =>
  Array.from({ length: count }, (_, index) => item(index))

function storeWith(saga?: typeof analyticsSaga): Store {
  // An action that no reducer handles, on no state, brings out the initial state of each.
  const initial = rootReducer(undefined, { type: 'start' })
  // Pairs of id and token, which Object.fromEntries below turns into a record by tokenId.
  const tokens = many(500, token).map((each) => [each.tokenId, each])
  const preloadedState: StoreState = {
    ...initial,
    tokens: { ...initial.tokens, tokenBalances: Object.fromEntries(tokens) },
    positions: { ...initial.positions, positions: many(100, position) },
  }
  const sagas = createSagaMiddleware()
  const store = configureStore({
    reducer: rootReducer as never,
    preloadedState: preloadedState as never,
    // This list replaces the toolkit's default middleware, whose development checks walk the whole
    // state and would count in both times.
    middleware: () => [sagas] as never,
  })
  // A saga can run only once its middleware is part of a store, so this comes after
  // configureStore.
  if (saga) sagas.run(saga)
  return store
}

/** What analytics adds to an action that changes nothing of the user's profile. */
export async function actionCost(): Promise<string> {
  await experiments.start({
    key: 'client-local',
    user: { custom: {} },
    stableId: 'benchmark',
    environment: { tier: 'development' },
    isLocal: true,
    timeLimit: 1000,
    accepts: () => true,
  })
  for (const gate of Object.values(StatsigFeatureGates)) experiments.overrideGate(gate, true)
  const dispatchTo = (store: Store) => async () => {
    for (let count = 0; count < ACTIONS; count++) {
      // The two screens alternate, so no action repeats the screen before it. That holds between
      // batches too: count 99 ends on TabHome, and the next batch begins with TabWallet.
      store.dispatch(activeScreenChanged(count % 2 ? Screens.TabHome : Screens.TabWallet))
    }
  }
  // Each store is made once and lives through all rounds. The one with analytics comes first, as
  // figure divides the first time by the second.
  const times = await medianTimes(
    ROUNDS,
    dispatchTo(storeWith(analyticsSaga)),
    dispatchTo(storeWith())
  )
  return figure(
    `${ACTIONS} actions with 500 tokens and 100 positions, with analytics against without`,
    ...times
  )
}
