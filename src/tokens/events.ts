import type {
  AssetsEvents,
  CeloNewsEvents,
  FiatExchangeEvents,
  TokenBottomSheetEvents,
} from 'src/analytics/Events'
import type { Failure } from 'src/analytics/types'
import type { TokenActionName, TokenPickerOrigin } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

type Token = {
  symbol: string
  address: string | null
  balanceUsd: number
  networkId: NetworkId
  tokenId: string
}
type Position = { network: NetworkId; appId: string; address: string; balanceUsd: number }
type ImportedToken = { networkId: NetworkId; tokenId: string; tokenAddress: string }

export interface TokensEventProperties {
  [AssetsEvents.tap_asset]: { title: string; description: string } & (
    | ({ assetType: 'token' } & Token)
    | ({ assetType: 'position' } & Position)
  )
  [AssetsEvents.tap_token_details_action]: Token & { action: TokenActionName }
  [AssetsEvents.tap_token_details_bottom_sheet_action]: Token & { action: TokenActionName }
  [AssetsEvents.tap_token_details_learn_more]: Token
  [AssetsEvents.import_token_submit]: ImportedToken & { tokenSymbol: string }
  [AssetsEvents.import_token_error]: ImportedToken & Failure
  [FiatExchangeEvents.cico_landing_token_balance]: { totalBalance?: string }
  [CeloNewsEvents.celo_news_article_tap]: { url: string }
  [CeloNewsEvents.celo_news_bottom_read_more_tap]: { url: string }
  [TokenBottomSheetEvents.search_token]: { origin: TokenPickerOrigin; searchInput: string }
  [TokenBottomSheetEvents.toggle_tokens_filter]: {
    filterId: string
    isRemoving: boolean
    isPreSelected: boolean
  }
  [TokenBottomSheetEvents.network_filter_updated]: {
    origin: TokenPickerOrigin
    selectedNetworkIds: NetworkId[]
  }
  [TokenBottomSheetEvents.token_selected]: {
    origin: TokenPickerOrigin
    tokenAddress: string | null
    tokenId: string
    networkId: NetworkId
    usedSearchTerm: boolean
    selectedFilters: string[]
    areSwapTokensShuffled?: boolean
    tokenPositionInList: number
  }
}
