import type { PayloadAction } from '@reduxjs/toolkit'
import { recordOf, shortText, webAddress } from 'src/api/schemas'
import { assignProviderToTxHash, setProviderLogos } from 'src/fiatExchanges/actions'
import { providerLogosSelector, txHashToFeedInfoSelector } from 'src/fiatExchanges/selectors'
import { readOnceFromFirebase } from 'src/firebase/database'
import { realtimeDatabase } from 'src/platform/realtimeDatabase'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { getNetworkFromNetworkId, Network } from 'src/web3/networks'
import { getAccount } from 'src/web3/saga'
import { call, put, select } from 'typed-redux-saga'
import * as v from 'valibot'

const TAG = 'fiatExchanges/saga'

const logos = v.nullable(recordOf(webAddress, 'provider logo'))
const providerNames = v.nullable(recordOf(shortText, 'provider of a transaction'))

export function* importProviderLogos() {
  try {
    const providerLogos = yield* call(() => readOnceFromFirebase('providerLogos', logos))
    yield* put(setProviderLogos(providerLogos ?? {}))
  } catch (error) {
    Logger.warn(`${TAG}@importProviderLogos`, ensureError(error).message)
  }
}

export function* fetchTxHashesToProviderMapping() {
  const path = `registrations/${yield* call(getAccount)}/txHashes`
  return (yield* call(() => readOnceFromFirebase(path, providerNames))) ?? {}
}

/** Notes which of the payments received on Celo came from a provider, for the feed to name it. */
export function* tagTxsWithProviderInfo({
  payload: { transactions },
}: PayloadAction<{ transactions: TokenTransaction[] }>) {
  const received = transactions.filter(
    ({ type, networkId }) =>
      type === TokenTransactionTypeV2.Received &&
      getNetworkFromNetworkId(networkId) === Network.Celo
  )
  if (!received.length) return
  if (!realtimeDatabase.address()) return // a build may have no database
  const tag = `${TAG}@tagTxsWithProviderInfo`
  try {
    Logger.debug(tag, `Checking ${received.length} txs`)
    const names = yield* call(fetchTxHashesToProviderMapping)
    // The logos are selected after the read, since at the first start they arrive meanwhile.
    const providerLogos = yield* select(providerLogosSelector)
    const tagged = yield* select(txHashToFeedInfoSelector)
    for (const { transactionHash } of received) {
      const name = names[transactionHash]
      const icon = name && providerLogos[name]
      if (!name || !icon) continue
      const known = tagged[transactionHash]
      if (known?.name !== name || known.icon !== icon) {
        yield* put(assignProviderToTxHash(transactionHash, { name, icon }))
      }
    }
    Logger.debug(tag, 'Done checking txs')
  } catch (error) {
    Logger.error(tag, 'Failed to tag txs with provider info', ensureError(error))
  }
}
