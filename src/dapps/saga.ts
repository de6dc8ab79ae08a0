import { openDeepLink, openUrl } from 'src/app/actions'
import { dappsListApiUrlSelector, dappsWebViewEnabledSelector } from 'src/dapps/selectors'
import {
  dappSelected,
  fetchDappsList,
  fetchDappsListCompleted,
  fetchDappsListFailed,
} from 'src/dapps/slice'
import type { DappDirectory } from 'src/dapps/types'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { setLanguage } from 'src/i18n/slice'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { keepCurrent } from 'src/networkInfo/keepAsking'
import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { isDeepLink } from 'src/utils/linking'
import { safely } from 'src/utils/safely'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { isWalletConnectDeepLink, isWalletConnectEnabled } from 'src/walletConnect/walletConnect'
import { setAccount } from 'src/web3/actions'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select, spawn, takeLatest, takeLeading } from 'typed-redux-saga'

const TAG = 'DappsSaga'

/** The directory is our own, so its links are trusted. */
export function* handleOpenDapp({ payload }: ReturnType<typeof dappSelected>) {
  const { dappUrl } = payload.dapp
  if (!(yield* select(dappsWebViewEnabledSelector))) {
    yield* put(openUrl(dappUrl, true, true))
    return
  }
  const isPairing =
    isWalletConnectDeepLink(dappUrl) && (yield* call(isWalletConnectEnabled, dappUrl))
  if (isPairing || isDeepLink(dappUrl)) {
    yield* put(openDeepLink(dappUrl, true))
  } else {
    navigate(Screens.WebViewScreen, { uri: dappUrl })
  }
}

export function* handleFetchDappsList() {
  const address = yield* select(walletAddressSelector)
  if (!address) return Logger.debug(TAG, 'Wallet address not found, skipping dapps list fetch')
  // The wallet is asked for first: a first start has neither it nor the service's address, and needs no warning.
  const url = yield* select(dappsListApiUrlSelector)
  if (!url) return Logger.warn(TAG, 'dappsListApiUrl not found, skipping dapps list fetch')

  try {
    const { fetchDirectory } = yield* call(() => import('src/dapps/api'))
    let language: string | null
    let directory: DappDirectory
    do {
      language = yield* select(currentLanguageSelector)
      directory = yield* call(fetchDirectory, url, (language || 'en').replace(/-.*/, ''), address)
      // Another language was chosen meanwhile.
    } while (language !== (yield* select(currentLanguageSelector)))
    yield* put(fetchDappsListCompleted(directory))
  } catch (error) {
    Logger.error(TAG, 'Error fetching dapps', ensureError(error))
    yield* put(fetchDappsListFailed({ error: 'Could not fetch dapps' }))
  }
}

export function* watchDappSelected() {
  yield* takeLatest(dappSelected, safely(handleOpenDapp))
}

export function* watchFetchDappsList() {
  yield* takeLeading([fetchDappsList, setAccount, setLanguage], safely(handleFetchDappsList))
  yield* keepCurrent(fetchDappsList, {
    succeeded: fetchDappsListCompleted,
    failed: fetchDappsListFailed,
    lifetime: ONE_HOUR_IN_MILLIS,
  })
}

export function* dappsSaga() {
  yield* spawn(watchDappSelected)
  yield* spawn(watchFetchDappsList)
  yield* call(afterFirstScreen)
  yield* put(fetchDappsList())
}
