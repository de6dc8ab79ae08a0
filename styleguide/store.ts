import { configureStore } from '@reduxjs/toolkit'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { connectStore } from 'src/root/connectStore'
import { rootReducer } from 'src/root/rootReducer'
import type { StoreState } from 'src/store/StoreState'
import type { StoredTokenBalance } from 'src/tokens/types'
import { NetworkId } from 'src/web3/networks'

const initialState = rootReducer(undefined, { type: 'styleguide' })

const picture = (color: string, letter: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><rect width="32" height="32" fill="${color}"/><text x="16" y="22" font-size="18" font-family="sans-serif" text-anchor="middle" fill="white">${letter}</text></svg>`
  )}`

const networkIconUrl = picture('#222', '·')

export const celo: StoredTokenBalance = {
  tokenId: 'celo-alfajores:native',
  networkId: NetworkId['celo-alfajores'],
  address: '0xf194afdf50b03e69bd7d057c1aa9e10c9954e4c9',
  symbol: 'CELO',
  name: 'Celo',
  decimals: 18,
  balance: '12.5',
  priceUsd: '2',
  priceFetchedAt: Date.now(),
  imageUrl: picture('#C98A00', 'C'),
  networkIconUrl,
}

export const dollar: StoredTokenBalance = {
  ...celo,
  tokenId: 'celo-alfajores:0x874069fa1eb16d44d622f2e0ca25eea172369bc1',
  address: '0x874069fa1eb16d44d622f2e0ca25eea172369bc1',
  symbol: 'cUSD',
  name: 'Celo Dollar',
  priceUsd: '1',
  imageUrl: undefined,
}

/** The app's real reducers, without its workflows and without anything stored. */
export const store = configureStore({
  reducer: rootReducer,
  preloadedState: {
    ...initialState,
    tokens: {
      ...initialState.tokens,
      tokenBalances: { [celo.tokenId]: celo, [dollar.tokenId]: dollar },
    },
    localCurrency: {
      ...initialState.localCurrency,
      preferredCurrencyCode: LocalCurrencyCode.EUR,
      fetchedCurrencyCode: LocalCurrencyCode.EUR,
      usdToLocalRate: '0.9',
    },
  } as StoreState,
  middleware: (getDefaultMiddleware) =>
    getDefaultMiddleware({ serializableCheck: false, immutableCheck: false }),
})
store.dispatch(setNetworkConnectivity(true))
connectStore(store)
