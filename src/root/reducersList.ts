import { reducer as account } from 'src/account/slice'
import { reducer as alert } from 'src/alert/slice'
import { reducer as app } from 'src/app/slice'
import { reducer as dapps } from 'src/dapps/slice'
import { reducer as earn } from 'src/earn/slice'
import { reducer as fiatConnect } from 'src/fiatconnect/slice'
import { reducer as fiatExchanges } from 'src/fiatExchanges/slice'
import { reducer as home } from 'src/home/slice'
import { reducer as i18n } from 'src/i18n/slice'
import { reducer as identity } from 'src/identity/slice'
import { reducer as imports } from 'src/import/slice'
import { reducer as jumpstart } from 'src/jumpstart/slice'
import { keylessBackupReducer as keylessBackup } from 'src/keylessBackup/slice'
import { reducer as localCurrency } from 'src/localCurrency/slice'
import { reducer as networkInfo } from 'src/networkInfo/slice'
import { reducer as nfts } from 'src/nfts/slice'
import { reducer as points } from 'src/points/slice'
import { reducer as positions } from 'src/positions/slice'
import { reducer as priceHistory } from 'src/priceHistory/slice'
import { reducer as recipients } from 'src/recipients/slice'
import { reducer as send } from 'src/send/slice'
import { reducer as swap } from 'src/swap/slice'
import { reducer as tokens } from 'src/tokens/slice'
import { reducer as transactionFeedV2Api } from 'src/transactions/feed/newer/slice'
import { reducer as transactions } from 'src/transactions/slice'
import { reducer as walletConnect } from 'src/walletConnect/slice'
import { reducer as web3 } from 'src/web3/slice'

/** The slices of the state. */
export const reducersList = {
  app,
  i18n,
  networkInfo,
  alert,
  send,
  home,
  transactions,
  web3,
  identity,
  account,
  recipients,
  localCurrency,
  imports,
  fiatExchanges,
  walletConnect,
  tokens,
  dapps,
  fiatConnect,
  swap,
  positions,
  keylessBackup,
  nfts,
  priceHistory,
  jumpstart,
  points,
  earn,
}

/** Answers of services that are kept only while the app runs. */
export const apiReducersList = { transactionFeedV2Api }
export const apiReducersKeys = Object.keys(apiReducersList) as (keyof typeof apiReducersList)[]

type Slices = typeof reducersList & typeof apiReducersList
type Path = {
  [Name in keyof Slices]: Name | `${Name}.${keyof ReturnType<Slices[Name]> & string}`
}[keyof Slices]

/**
 * Slices, and fields of others, that start anew with every start of the app: what is under way ends with it.
 */
export const neverStored: readonly Path[] = [
  ...apiReducersKeys,
  'networkInfo',
  'alert',
  'imports',
  'keylessBackup',
  'jumpstart',
  'earn',
  'account.dismissedGetVerified',
  'app.appState',
  'app.sessionId',
  'dapps.activeDapp',
  'fiatConnect.quotes',
  'fiatConnect.quotesLoading',
  'fiatConnect.quotesError',
  'fiatConnect.transfer',
  'fiatConnect.attemptReturnUserFlowLoading',
  'fiatConnect.selectFiatConnectQuoteLoading',
  'fiatConnect.sendingFiatAccountStatus',
  'fiatConnect.kycTryAgainLoading',
  'fiatConnect.personaInProgress',
  'home.loading',
  'identity.importContactsProgress',
  'localCurrency.isLoading',
  'localCurrency.error',
  'points.pointsConfig',
  'points.pointsBalanceStatus',
  'positions.status',
  'positions.shortcutsStatus',
  'send.paidScreens',
  'send.isSending',
  'send.encryptedComment',
  'send.isEncryptingComment',
  'swap.currentSwap',
  'transactions.paymentUnderWay',
]
