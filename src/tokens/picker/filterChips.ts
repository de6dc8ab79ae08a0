/*
 * Builds the chips by which a token list can be narrowed to popular tokens or to chosen networks.
 * Without a given network, the network chip has all ids chosen but isn't selected, so it filters
 * nothing until the user picks one.
 */
import type { TFunction } from 'i18next'
import type { FilterChip, NetworkFilterChip } from 'src/components/FilterChipsCarousel'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

export const popularChip = (t: TFunction, popularTokenIds: string[]): FilterChip<TokenInfo> => ({
  id: 'popular',
  name: t('tokenBottomSheet.filters.popular'),
  filterFn: ({ tokenId }) => popularTokenIds.includes(tokenId),
  isSelected: false,
})

/** Starts with all networks, or with the one given. */
export const networkChip = (
  t: TFunction,
  allNetworkIds: NetworkId[],
  networkId?: NetworkId
): NetworkFilterChip<TokenInfo> => ({
  id: 'network-ids',
  name: t('tokenBottomSheet.filters.selectNetwork'),
  // The choice comes in as an argument because it changes after the chip is made; without one, no
  // token passes.
  filterFn: (token, selected) => !!selected?.includes(token.networkId),
  isSelected: !!networkId,
  allNetworkIds,
  selectedNetworkIds: networkId ? [networkId] : allNetworkIds,
})
