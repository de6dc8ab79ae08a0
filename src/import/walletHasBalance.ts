import { fetchPositions } from 'src/positions/api'
import { hasBalance, hooksApiUrlSelector, showPositionsSelector } from 'src/positions/selectors'
import { areNetworksKnown, patchUpdateStatsigUser } from 'src/statsig'
import { currentState } from 'src/store/currentStore'
import { holdsTokens } from 'src/tokens/api'
import { Logger } from 'src/utils/Logger'
import { call } from 'typed-redux-saga'

const TAG = 'import/saga@walletHasBalance'

/**
 * Whether the address holds anything, which may all be on a network that no service has named yet, or in a pool.
 * Undefined when nothing was found, but not every place could be read.
 */
export function* walletHasBalance(address: string) {
  Logger.debug(TAG, 'Checking account balance')
  if (!areNetworksKnown()) yield* call(patchUpdateStatsigUser)
  let isAllRead = areNetworksKnown()
  for (const isHeldIn of [holdsTokens, holdsPositions]) {
    try {
      if (yield* call(isHeldIn, address)) return true
    } catch (error) {
      Logger.warn(TAG, 'Could not read the balance', error)
      isAllRead = false
    }
  }
  return isAllRead ? false : undefined
}

async function holdsPositions(walletAddress: string) {
  if (!showPositionsSelector()) return false
  const hooksApiUrl = hooksApiUrlSelector(currentState())
  const options = { hooksApiUrl, walletAddress, language: 'en', known: [] }
  const { positions, hasGaps } = await fetchPositions(options)
  if (positions.some(hasBalance)) return true
  if (hasGaps) throw new Error('Could not read all positions')
  return false
}
