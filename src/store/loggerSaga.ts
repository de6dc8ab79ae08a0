import type { UnknownAction } from '@reduxjs/toolkit'
import { devModeSelector } from 'src/account/selectors'
import { REHYDRATE } from 'src/store/rehydrate'
import { Logger } from 'src/utils/Logger'
import { select, takeEvery } from 'typed-redux-saga'

const TAG = 'store/loggerSaga'

/** Actions that carry secrets, personal data, or so much that the log would hold little else. */
const loggedByTypeAlone = new Set([
  REHYDRATE,
  'APP/PHONE_NUMBER_VERIFICATION_COMPLETED',
  'APP/PHONE_NUMBER_REVOKED',
  'APP/UPDATE_REMOTE_CONFIG_VALUES',
  'APP/OPEN_DEEP_LINK',
  'APP/DEEP_LINK_DEFERRED',
  'APP/OPEN_URL',
  'ACCOUNT/SET_PHONE_NUMBER',
  'ALERT/SHOW',
  'IMPORT/IMPORT_BACKUP_PHRASE',
  'RECIPIENTS/SET_PHONE_RECIPIENT_CACHE',
  'RECIPIENTS/SET_APP_RECIPIENT_CACHE',
  'RECIPIENTS/REWARDS_SENDERS_FETCHED',
  'SEND/BARCODE_DETECTED',
  'SEND/BARCODE_DETECTED_SECURE_SEND',
  'SEND/QRCODE_SHARE',
  'SEND/SEND_PAYMENT',
  'WALLETCONNECT/INITIALISE_PAIRING',
  'WALLETCONNECT/REQUEST_ANSWERED',
  'dapps/fetchDappsListCompleted',
  'jumpstart/depositTransactionStarted',
  'keylessBackup/appKeyshareIssued',
  'keylessBackup/auth0SignInCompleted',
  'keylessBackup/torusKeyshareIssued',
  'nfts/fetchNftsCompleted',
  'positions/fetchPositionsSuccess',
  'positions/fetchShortcutsSuccess',
  'priceHistory/fetchPriceHistorySuccess',
  'tokens/setTokenBalances',
  'transactionFeedV2Api/completionFetched',
  'transactionFeedV2Api/pageFetched',
  'transactions/transactionSigned',
  'transactions/updateTransactions',
])

/** Features whose actions are full of phone numbers, bank accounts or providers' API keys. */
const AREAS_LOGGED_BY_TYPE_ALONE = /IDENTITY\/|^fiatConnect\//

function logAction(action: UnknownAction) {
  if (AREAS_LOGGED_BY_TYPE_ALONE.test(action.type) || loggedByTypeAlone.has(action.type)) {
    Logger.debug(TAG, `${action.type} (payload not logged)`)
    return
  }
  try {
    Logger.debug(TAG, JSON.stringify(action))
  } catch {
    Logger.warn(TAG, 'could not log action of type', action.type)
  }
}

/** Writes every action to the log when developer mode was on at the app's start. */
export function* loggerSaga() {
  if (yield* select(devModeSelector)) {
    yield* takeEvery('*', logAction)
  }
}
