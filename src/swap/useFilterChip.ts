import { useTranslation } from 'react-i18next'
import { TOKEN_MIN_AMOUNT } from 'src/config'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams, useFeatureGate, useMultichainFeatures } from 'src/statsig/hooks'
import { StatsigDynamicConfigs, StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { lastSwappedSelector } from 'src/swap/selectors'
import { Field } from 'src/swap/types'
import { useTokensWithTokenBalance } from 'src/tokens/hooks'
import { networkChip, popularChip } from 'src/tokens/picker/filterChips'
import type { TokenFilterChip } from 'src/tokens/picker/filterTokens'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

/** The chips with which a field's token picker starts. */
export function useFilterChip(field: Field, networkId?: NetworkId): TokenFilterChip[] {
  const { t } = useTranslation()
  const showFilters = useFeatureGate(StatsigFeatureGates.SHOW_SWAP_TOKEN_FILTERS)
  const isUk = useFeatureGate(StatsigFeatureGates.SHOW_UK_COMPLIANT_VARIANT)
  const { popularTokenIds } = useDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.SWAP_CONFIG]
  )
  const { showSwap: allNetworkIds } = useMultichainFeatures()
  const lastSwapped = useSelector(lastSwappedSelector)
  const held = useTokensWithTokenBalance()
  if (!showFilters) return []

  const chips: TokenFilterChip[] = [
    {
      id: 'my-tokens',
      name: t('tokenBottomSheet.filters.myTokens'),
      filterFn: ({ balance }: TokenInfo) => balance.gte(TOKEN_MIN_AMOUNT),
      isSelected: field === Field.FROM && held.length > 0,
    },
    popularChip(t, popularTokenIds),
    {
      id: 'recently-swapped',
      name: t('tokenBottomSheet.filters.recentlySwapped'),
      filterFn: ({ tokenId }: TokenInfo) => lastSwapped.includes(tokenId),
      isSelected: false,
    },
    networkChip(t, allNetworkIds, networkId),
  ]
  return isUk ? chips.filter(({ id }) => id !== 'popular') : chips
}
