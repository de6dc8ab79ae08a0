import { reducer as account } from 'src/account/reducer'
import { reducer as alert } from 'src/alert/slice'
import { appReducer as app } from 'src/app/reducers'
import { homeReducer as home } from 'src/home/reducers'
import i18n from 'src/i18n/slice'
import { reducer as identity } from 'src/identity/reducer'
import { reducer as imports } from 'src/import/reducer'
import { reducer as localCurrency } from 'src/localCurrency/slice'
import { reducer as networkInfo } from 'src/networkInfo/slice'
import positions from 'src/positions/slice'
import priceHistory from 'src/priceHistory/slice'
import tokens from 'src/tokens/slice'
import transactions from 'src/transactions/slice'
import { reducer as web3 } from 'src/web3/reducer'

/**
 * The slices of the state. Their whole order, in which each new one takes its place: app, i18n,
 * networkInfo, alert, send, home, transactions, web3, identity, account, recipients, localCurrency,
 * imports, fiatExchanges, walletConnect, tokens, dapps, fiatConnect, swap, positions, keylessBackup,
 * nfts, priceHistory, jumpstart, points, earn.
 */
export const reducersList = {
  app,
  i18n,
  networkInfo,
  alert,
  home,
  transactions,
  web3,
  identity,
  account,
  localCurrency,
  imports,
  tokens,
  positions,
  priceHistory,
}

/** Slices that start anew with every start of the app. */
export const neverStored = ['networkInfo', 'alert', 'imports', 'keylessBackup', 'jumpstart']
