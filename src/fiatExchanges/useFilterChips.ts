import { useTranslation } from 'react-i18next'
import { FiatExchangeFlow } from 'src/fiatExchanges/types'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams, useFeatureGate, useMultichainFeatures } from 'src/statsig/hooks'
import { StatsigDynamicConfigs, StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { networkChip, popularChip } from 'src/tokens/picker/filterChips'
import type { TokenFilterChip } from 'src/tokens/picker/filterTokens'
import { allFeeCurrenciesSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

/** The filters over the tokens that can be bought. */
export function useFilterChips(flow: FiatExchangeFlow, networkId?: NetworkId): TokenFilterChip[] {
  const { t } = useTranslation()
  const hasFilters = useFeatureGate(StatsigFeatureGates.SHOW_CASH_IN_TOKEN_FILTERS)
  const isUkVariant = useFeatureGate(StatsigFeatureGates.SHOW_UK_COMPLIANT_VARIANT)
  const { popularTokenIds } = useDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.SWAP_CONFIG]
  )
  const { showCico } = useMultichainFeatures()
  const feeCurrencies = useSelector(allFeeCurrenciesSelector)
  if (flow !== FiatExchangeFlow.CashIn || !hasFilters) return []

  return [
    ...(isUkVariant ? [] : [popularChip(t, popularTokenIds)]),
    {
      id: 'stablecoins',
      name: t('tokenBottomSheet.filters.stablecoins'),
      filterFn: (token: TokenInfo) => !!token.isStableCoin,
      isSelected: false,
    },
    {
      id: 'gas-tokens',
      name: t('tokenBottomSheet.filters.gasTokens'),
      filterFn: (token: TokenInfo) => feeCurrencies.some((each) => each.tokenId === token.tokenId),
      isSelected: false,
    },
    networkChip(t, showCico, networkId),
  ]
}
