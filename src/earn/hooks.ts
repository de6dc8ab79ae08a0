import { useEffect } from 'react'
import { earnPositionsSelector, positionsWithBalanceSelector } from 'src/positions/selectors'
import type { EarnPosition, Position } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'
import { useKnownToken } from 'src/tokens/hooks'
import { Logger } from 'src/utils/Logger'

/** The name of the app whose pool this is; none when no pool of that app is known. */
export function useEarnPositionProviderName(providerId: string): string | undefined {
  const name = useSelector(
    (state) => earnPositionsSelector(state).find(({ appId }) => appId === providerId)?.appName
  )
  useEffect(() => {
    if (!name) Logger.warn('earn/hooks', 'providerName not found', providerId)
  }, [name, providerId])
  return name
}

/**
 * The pool with what can be withdrawn from it now: the wallet knows its shares sooner than the pool's record, which
 * another service keeps.
 */
export function useHeldPool(pool: EarnPosition): EarnPosition {
  const { balance } = useKnownToken(pool.dataProps.withdrawTokenId)
  return { ...pool, balance: balance.toFixed() }
}

/** The positions in which the wallet has rewards of this pool waiting. */
export function useRewardsPositions(pool: EarnPosition): Position[] {
  const { rewardsPositionIds = [] } = pool.dataProps
  const positions = useSelector(positionsWithBalanceSelector)
  return positions.filter(({ positionId }) => rewardsPositionIds.includes(positionId))
}

/** Of these, the ones that taking a part out of the pool claims too. */
export function useRewardsOfWithdrawal(pool: EarnPosition): Position[] {
  const rewardsPositions = useRewardsPositions(pool)
  return pool.dataProps.withdrawalIncludesClaim ? rewardsPositions : []
}
