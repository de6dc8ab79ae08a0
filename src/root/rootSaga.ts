import { accountSaga } from 'src/account/saga'
import { analyticsSaga } from 'src/analytics/saga'
import {
  appInit,
  appRemoteFeatureFlagSaga,
  appSaga,
  checkAndroidMobileServicesSaga,
} from 'src/app/saga'
import { dappsSaga } from 'src/dapps/saga'
import { deepLinksSaga } from 'src/deepLinks/saga'
import { earnSaga } from 'src/earn/saga'
import { fiatConnectSaga } from 'src/fiatconnect/saga'
import { fiatExchangesSaga } from 'src/fiatExchanges/saga'
import { firebaseSaga } from 'src/firebase/saga'
import { homeSaga } from 'src/home/saga'
import { i18nSaga } from 'src/i18n/saga'
import { identitySaga } from 'src/identity/saga'
import { importSaga } from 'src/import/saga'
import { jumpstartSaga } from 'src/jumpstart/saga'
import { keylessBackupSaga } from 'src/keylessBackup/saga'
import { localCurrencySaga } from 'src/localCurrency/saga'
import { navigateToError } from 'src/navigator/NavigationService'
import { networkInfoSaga } from 'src/networkInfo/saga'
import { nftsSaga } from 'src/nfts/saga'
import { pointsSaga } from 'src/points/saga'
import { positionsSaga } from 'src/positions/saga'
import { priceHistorySaga } from 'src/priceHistory/saga'
import { qrCodeSaga } from 'src/qrcode/saga'
import { recipientsSaga } from 'src/recipients/saga'
import { sendSaga } from 'src/send/saga'
import { sentrySaga } from 'src/sentry/saga'
import { loggerSaga } from 'src/store/loggerSaga'
import { rehydrate } from 'src/store/rehydrate'
import { swapSaga } from 'src/swap/saga'
import { tokensSaga } from 'src/tokens/saga'
import { transactionSaga } from 'src/transactions/sending/watcher'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { walletConnectSaga } from 'src/walletConnect/saga'
import { checkAccountExistenceSaga } from 'src/web3/accountChecker'
import { call, spawn, take } from 'typed-redux-saga'

/**
 * The features' workflows in the order in which they start: one that waits for an action stands
 * before the one that dispatches it.
 */
const sagas = [
  analyticsSaga,
  appRemoteFeatureFlagSaga,
  loggerSaga,
  appSaga,
  deepLinksSaga,
  i18nSaga,
  sentrySaga,
  networkInfoSaga,
  accountSaga,
  firebaseSaga,
  tokensSaga,
  positionsSaga,
  localCurrencySaga,
  transactionSaga,
  homeSaga,
  identitySaga,
  recipientsSaga,
  qrCodeSaga,
  sendSaga,
  jumpstartSaga,
  importSaga,
  checkAccountExistenceSaga,
  fiatExchangesSaga,
  walletConnectSaga,
  checkAndroidMobileServicesSaga,
  dappsSaga,
  fiatConnectSaga,
  swapSaga,
  keylessBackupSaga,
  nftsSaga,
  priceHistorySaga,
  pointsSaga,
  earnSaga,
]

let tellLoaded = () => {}
const loaded = new Promise<void>((resolve) => {
  tellLoaded = resolve
})

/** Resolves when the workflows run, or could not be started. */
export const waitUntilSagasFinishLoading = (): Promise<void> => loaded

export function* rootSaga() {
  try {
    const { error } = yield* take(rehydrate)
    yield* call(appInit)
    // Without the stored state the app would seem to have no wallet, and keep nothing of what the user does.
    if (error) throw error
    for (const saga of sagas) {
      yield* spawn(saga)
    }
  } catch (error) {
    Logger.error('@rootSaga', 'Error while initializing sagas', error)
    navigateToError('appInitFailed', ensureError(error))
    throw error
  } finally {
    tellLoaded()
  }
}
