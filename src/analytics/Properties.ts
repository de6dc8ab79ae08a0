import type { AdventureCardName } from 'src/account/types'
import type {
  AnalyticsEventName,
  AppEvents,
  AssetsEvents,
  CeloNewsEvents,
  FiatExchangeEvents,
  OnboardingEvents,
  PerformanceEvents,
  SettingsEvents,
  TokenBottomSheetEvents,
  TransactionEvents,
} from 'src/analytics/Events'
import type { BackQuizProgress, ScrollDirection } from 'src/analytics/types'
import type { TransactionOrigin } from 'src/chain/prepareTransactions'
import type { TokenPickerOrigin } from 'src/tokens/TokenBottomSheet'
import type { TokenActionName } from 'src/tokens/types'
import type { NetworkId } from 'src/transactions/types'

type Failure = { error: string }
type Toggle = { enabled: boolean }
type Scroll = { currentStep: number; direction: ScrollDirection }
type Token = {
  symbol: string
  address: string | null
  balanceUsd: number
  networkId: NetworkId
  tokenId: string
}
type Position = { network: NetworkId; appId: string; address: string; balanceUsd: number }
type ImportedToken = { networkId: NetworkId; tokenId: string; tokenAddress: string }

/**
 * What each event carries. A feature adds the lines of its own events here; from then on the compiler
 * checks every `track` call of that event. `undefined` as a line's type means: no properties.
 * An event without a line takes any plain record, or none.
 */
interface CheckedProperties {
  [AppEvents.request_tracking_permission_started]: { currentPermission: string }
  [AppEvents.request_tracking_permission_declined]: { newPermission: string }
  [AppEvents.request_tracking_permission_accepted]: { newPermission: string }
  [AppEvents.app_launched]: {
    deviceHeight: number
    deviceWidth: number
    reactLoadDuration: number
    appLoadDuration: number
    language: string | null
  }
  [AppEvents.app_state_error]: Failure
  [AppEvents.error_displayed]: Failure
  [AppEvents.error_fallback]: Failure
  [AppEvents.in_app_review_error]: Failure
  [AppEvents.android_mobile_services_checked]: {
    googleIsAvailable: boolean | undefined
    huaweiIsAvailable: boolean | undefined
  }
  [AppEvents.fetch_balance_error]: Failure
  [AppEvents.state_no_matching_keychain_account]: { walletAddress: string }
  [AppEvents.state_keychain_mismatch]: { account: string }
  [AppEvents.state_store_recovery_success]: { account: string }
  [PerformanceEvents.state_store_size]: { size: number }

  [SettingsEvents.language_select]: { language: string }
  [SettingsEvents.pin_require_on_load]: Toggle
  [SettingsEvents.settings_analytics]: Toggle
  [SettingsEvents.settings_haptic_feedback]: Toggle

  [OnboardingEvents.pin_invalid]: Failure
  [OnboardingEvents.initialize_account_complete]: { inviterAddress: string | null }
  [OnboardingEvents.initialize_account_error]: Failure
  [OnboardingEvents.cya_button_press]: {
    position: number
    cardName: AdventureCardName
    cardOrder: AdventureCardName[]
  }
  [OnboardingEvents.cya_later]: { cardOrder: AdventureCardName[] }
  [OnboardingEvents.backup_education_scroll]: Scroll
  [OnboardingEvents.celo_education_scroll]: Scroll
  [OnboardingEvents.backup_quiz_progress]: { action: BackQuizProgress }
  [OnboardingEvents.backup_error]: Failure & { context?: string }
  [OnboardingEvents.wallet_import_phrase_updated]: { wordCount: number; wordCountChange: number }
  [OnboardingEvents.wallet_import_submit]: {
    useEmptyWallet: boolean
    recoveryPhraseWordCount: number
  }
  [OnboardingEvents.wallet_import_zero_balance]: { account: string }
  [OnboardingEvents.wallet_import_error]: Failure
  [OnboardingEvents.wallet_import_phrase_invalid]: { wordCount: number; invalidWordCount?: number }
  [OnboardingEvents.wallet_import_phrase_correction_success]: { attemptNumber: number }
  [OnboardingEvents.wallet_import_phrase_correction_failed]: { timeout: boolean; error?: string }

  [TransactionEvents.transaction_prepare_insufficient_gas]: {
    origin: TransactionOrigin
    networkId: NetworkId
  }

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

export type EventProperties<Name extends AnalyticsEventName> = Name extends keyof CheckedProperties
  ? CheckedProperties[Name]
  : Record<string, unknown> | undefined

/** The arguments of `track` after the name: left out when the event can do without properties. */
export type PropertiesArgument<Name extends AnalyticsEventName> =
  undefined extends EventProperties<Name>
    ? [properties?: EventProperties<Name>]
    : [properties: EventProperties<Name>]
