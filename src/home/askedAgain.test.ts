import type { Action } from '@reduxjs/toolkit'
import { fetchDappsList } from 'src/dapps/slice'
import { fetchCurrentRate } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { fetchNfts } from 'src/nfts/slice'
import { pointsDataRefreshStarted } from 'src/points/actions'
import { refreshPositions } from 'src/positions/actions'
import { previewModeEnabled } from 'src/positions/slice'
import type { StoreState } from 'src/store/StoreState'
import { fetchTokenBalances } from 'src/tokens/slice'
import { control } from 'testing/control'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { until } from 'testing/until'

let app: AppWithWallet
beforeAll(async () => {
  app = await startAppWithWallet({
    state: { localCurrency: { preferredCurrencyCode: LocalCurrencyCode.EUR } },
  })
  await until(() => app.state().dapps.dappListApiUrl)
  await until(() => Object.keys(app.state().tokens.tokenBalances).length > 0)
})

interface Source {
  path: string
  about?: string
  ask: () => Action
  /** Undefined while it is being fetched. */
  hasFailed: (state: StoreState) => boolean | undefined
}

const of = (status: string) => (status === 'loading' ? undefined : status === 'error')

const sources: Record<string, Source> = {
  balances: {
    path: '/data/tokensInfo',
    ask: () => fetchTokenBalances({ showLoading: false }),
    hasFailed: ({ tokens }) => tokens.error,
  },
  'the exchange rate': {
    path: '/data/graphql',
    about: 'ExchangeRate',
    ask: fetchCurrentRate,
    hasFailed: ({ localCurrency }) => (localCurrency.isLoading ? undefined : localCurrency.error),
  },
  positions: {
    path: '/api/hooks-api/getPositions',
    ask: refreshPositions,
    hasFailed: ({ positions }) => of(positions.status),
  },
  'what can be claimed': {
    path: '/api/hooks-api/v2/getShortcuts',
    // A developer's service is asked each time, the usual one only until it has answered.
    ask: () => previewModeEnabled(`${app.services.urls.base}/api/hooks-api`),
    hasFailed: ({ positions }) => of(positions.shortcutsStatus),
  },
  collectibles: {
    path: '/api/getNfts',
    ask: fetchNfts,
    hasFailed: ({ nfts }) => (nfts.nftsLoading ? undefined : !!nfts.nftsError),
  },
  'the list of dapps': {
    path: '/api/dappList',
    ask: fetchDappsList,
    hasFailed: ({ dapps }) => (dapps.dappsListLoading ? undefined : !!dapps.dappsListError),
  },
  points: {
    path: '/api/getPointsBalance',
    ask: pointsDataRefreshStarted,
    hasFailed: ({ points }) => of(points.pointsBalanceStatus),
  },
  'what earns points': {
    path: '/api/getPointsConfig',
    ask: pointsDataRefreshStarted,
    hasFailed: ({ points }) => of(points.pointsConfigStatus),
  },
}

test.each(Object.entries(sources))(
  'what could not be had is asked for again when the network is back: %s',
  async (_, { path, about, ask, hasFailed }) => {
    await control(app.services, '/next', { path, about, status: 503 })
    app.dispatch(ask())
    await until(() => hasFailed(app.state()))
    app.dispatch(setNetworkConnectivity(true))
    await until(() => hasFailed(app.state()) === false)
  }
)

test.each(['balances', 'the exchange rate'])(
  'a failure is told once, however often the app itself asks again: %s',
  async (name) => {
    const { path, about, ask, hasFailed } = sources[name]!
    await control(app.services, '/next', { path, about, status: 503, isLasting: true })
    app.dispatch(ask())
    await until(() => hasFailed(app.state()))
    const told = ({ tokens, localCurrency }: StoreState) => `${tokens.error} ${localCurrency.error}`
    const seen = new Set([told(app.state())])
    const stop = app.store.subscribe(() => seen.add(told(app.state())))
    const asked = jest.spyOn(global, 'fetch')
    app.dispatch(setNetworkConnectivity(true))
    await until(() => asked.mock.calls.some(([url]) => `${url}`.includes(path)))
    await until(() => hasFailed(app.state()))
    stop()
    expect(seen.size).toBe(1)
    await control(app.services, '/asBefore', { path })
  }
)
