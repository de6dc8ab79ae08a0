import { useState } from 'react'
import { positionsWithClaimableRewardsSelector } from 'src/positions/selectors'
import type { ClaimablePosition } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'

/** Not the address: one may stand on two networks, and have two things to claim. */
export const keyOfReward = ({ positionId, claimableShortcut }: ClaimablePosition) =>
  `${positionId}/${claimableShortcut.id}`

/** The rewards that wait, and in their old places those that were paid out while the user looked. */
export function useShownRewards(): ClaimablePosition[] {
  const waiting = useSelector(positionsWithClaimableRewardsSelector)
  const [last, setLast] = useState({ waiting, shown: waiting })
  if (last.waiting === waiting) return last.shown

  const byKey = new Map<string, ClaimablePosition>()
  for (const reward of last.shown) byKey.set(keyOfReward(reward), { ...reward, status: 'success' })
  for (const reward of waiting) byKey.set(keyOfReward(reward), reward)
  const shown = [...byKey.values()]
  setLast({ waiting, shown })
  return shown
}
