import BigNumber from 'bignumber.js'
import { useEffect } from 'react'
import { getPricePerShare } from 'src/earn/utils'
import { earnPositionsSelector, positionsWithBalanceSelector } from 'src/positions/selectors'
import type { EarnPosition, Position } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'
import { useKnownToken } from 'src/tokens/hooks'
import { claimedTokensSelector, leavingSelector } from 'src/transactions/underWay'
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
  const { withdrawTokenId } = pool.dataProps
  const { balance } = useKnownToken(withdrawTokenId)
  // The records of withdrawals count it in the deposit token, of which a share may be worth a little more by now.
  const leaving = useSelector((state) => leavingSelector(state)[withdrawTokenId])
  const left = balance.minus(leaving?.times(1.001).div(getPricePerShare(pool)) ?? 0)
  return { ...pool, balance: BigNumber.max(left, 0).toFixed() }
}

/** The positions in which the wallet has rewards of this pool waiting. Those on their way can't be claimed again. */
export function useRewardsPositions(pool: EarnPosition): Position[] {
  const { rewardsPositionIds = [] } = pool.dataProps
  const positions = useSelector(positionsWithBalanceSelector)
  const claimed = useSelector(claimedTokensSelector)
  return positions.filter(
    ({ positionId, tokens }) =>
      rewardsPositionIds.includes(positionId) &&
      !tokens.some(({ tokenId }) => claimed.includes(tokenId))
  )
}

/** Of these, the ones that taking a part out of the pool claims too. */
export function useRewardsOfWithdrawal(pool: EarnPosition): Position[] {
  const rewardsPositions = useRewardsPositions(pool)
  return pool.dataProps.withdrawalIncludesClaim ? rewardsPositions : []
}
