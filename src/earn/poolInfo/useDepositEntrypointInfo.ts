import { fetchExchanges } from 'src/fiatExchanges/api'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { useReconnection } from 'src/networkInfo/useReconnection'
import type { EarnPosition } from 'src/positions/types'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { isAppSwapsEnabledSelector } from 'src/swap/selectors'
import { useCashInTokens, useSwappableTokens } from 'src/tokens/hooks'
import type { TokenInfo } from 'src/tokens/types'
import { useAsync } from 'src/utils/useAsync'

interface Options {
  /** The tokens of the pool's network. */
  allTokens: Record<string, TokenInfo | undefined>
  pool: EarnPosition
}

/** Whether the wallet has the token that a pool takes, and how else it could get some. */
export function useDepositEntrypointInfo({ allTokens, pool }: Options) {
  const { depositTokenId } = pool.dataProps
  const isSwapEnabled = useSelector(isAppSwapsEnabledSelector)
  const allowsCrossChain = useFeatureGate(StatsigFeatureGates.ALLOW_CROSS_CHAIN_SWAPS)
  const swappable = useSwappableTokens().swappableFromTokens.filter(
    ({ tokenId, balance }) =>
      isSwapEnabled && balance.gt(0) && tokenId !== depositTokenId && tokenId !== pool.tokenId
  )
  const country = useSelector(userLocationDataSelector)?.countryCodeAlpha2 ?? null
  const search = useAsync(() => fetchExchanges(country, depositTokenId), [])
  useReconnection(!!search.error, search.execute)

  return {
    hasDepositToken: !!allTokens[depositTokenId]?.balance.gt(0),
    hasTokensOnSameNetwork: swappable.some(({ networkId }) => networkId === pool.networkId),
    hasTokensOnOtherNetworks:
      allowsCrossChain && swappable.some(({ networkId }) => networkId !== pool.networkId),
    canCashIn: useCashInTokens().some(({ tokenId }) => tokenId === depositTokenId),
    exchanges: search.result ?? [],
  }
}
