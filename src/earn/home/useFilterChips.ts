import { useTranslation } from 'react-i18next'
import type { NetworkFilterChip } from 'src/components/FilterChipsCarousel'
import { earnPositionsSelector } from 'src/positions/selectors'
import type { EarnPosition } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'
import { networkChip } from 'src/tokens/picker/filterChips'
import type { TokenInfo } from 'src/tokens/types'

export const networksOf = (pools: EarnPosition[]) => [
  ...new Set(pools.map(({ networkId }) => networkId)),
]

/** The filters of the pool list, before the user has touched them. */
export function useFilterChips(): [NetworkFilterChip<TokenInfo>] {
  const { t } = useTranslation()
  const networkIds = networksOf(useSelector(earnPositionsSelector))
  return [networkChip(t, networkIds)]
}
