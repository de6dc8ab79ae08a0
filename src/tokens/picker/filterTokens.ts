import {
  type FilterChip,
  isNetworkChip,
  type NetworkFilterChip,
} from 'src/components/FilterChipsCarousel'
import type { TokenInfo } from 'src/tokens/types'

export type TokenFilterChip = FilterChip<TokenInfo> | NetworkFilterChip<TokenInfo>

/** The tokens that pass all the given filters and whose symbol or name contains the text. */
export function filterTokens(
  tokens: TokenInfo[],
  selectedChips: TokenFilterChip[],
  searchText: string
): TokenInfo[] {
  const text = searchText.toLowerCase()
  return tokens.filter(
    (token) =>
      selectedChips.every((chip) =>
        isNetworkChip(chip) ? chip.filterFn(token, chip.selectedNetworkIds) : chip.filterFn(token)
      ) &&
      (token.symbol.toLowerCase().includes(text) || token.name.toLowerCase().includes(text))
  )
}
