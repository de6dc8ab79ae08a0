import { fetchPositions } from 'src/positions/api'
import { hasBalance, hooksApiUrlSelector, showPositionsSelector } from 'src/positions/selectors'
import { areNetworksKnown, patchUpdateStatsigUser } from 'src/statsig'
import { holdsTokens } from 'src/tokens/api'
import { Logger } from 'src/utils/Logger'
import { call, select } from 'typed-redux-saga'

const TAG = 'import/saga@walletHasBalance'

/**
 * Whether the address holds anything, which may all be on a network that no service has named yet, or in a pool.
 * Fails when tokens that it may have can't be read.
 */
export function* walletHasBalance(address: string) {
  Logger.debug(TAG, 'Checking account balance')
  if (!areNetworksKnown()) yield* call(patchUpdateStatsigUser)
  return (yield* call(holdsTokens, address)) || (yield* call(holdsPositions, address))
}

function* holdsPositions(walletAddress: string) {
  if (!showPositionsSelector()) return false
  try {
    const hooksApiUrl = yield* select(hooksApiUrlSelector)
    const options = { hooksApiUrl, walletAddress, language: 'en', known: [] }
    const { positions } = yield* call(fetchPositions, options)
    return positions.some(hasBalance)
  } catch (error) {
    Logger.warn(TAG, 'Could not read the positions', error)
    return false // an empty wallet, too, can be restored without this service
  }
}
