import type { EarnPosition } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'
import { useKnownToken } from 'src/tokens/hooks'
import { swappableFromTokensByNetworkIdSelector } from 'src/tokens/selectors'

/** A pool's token and its share, and what else on its network the wallet could pay with. */
export function useTokens({ pool }: { pool: EarnPosition }) {
  const { depositTokenId, withdrawTokenId } = pool.dataProps
  const depositToken = useKnownToken(depositTokenId)
  const withdrawToken = useKnownToken(withdrawTokenId)
  const swappable = useSelector((state) =>
    swappableFromTokensByNetworkIdSelector(state, [pool.networkId])
  )
  const eligibleSwappableTokens = swappable.filter(
    ({ tokenId, balance }) =>
      tokenId !== depositTokenId && tokenId !== withdrawTokenId && balance.gt(0)
  )
  return { depositToken, withdrawToken, eligibleSwappableTokens }
}
