/*
 * Shows a list of tokens to choose from, either in a bottom sheet or as a whole screen, with an
 * optional search field and filter chips above it. The outer component picks the container and the
 * matching kind of list; the inner one holds the search text and the chips' selection. Each render
 * derives the shown tokens from these two and the caller's tokens, so nothing filtered is stored.
 * A press on a row is reported to analytics and then handed to the caller.
 */
import { BottomSheetFlatList, BottomSheetModalProvider } from '@gorhom/bottom-sheet'
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { TokenBottomSheetEvents } from 'src/analytics/Events'
import BottomSheetBase, { type BottomSheetHandle } from 'src/components/BottomSheetBase'
import FilterChipsCarousel, { isNetworkChip } from 'src/components/FilterChipsCarousel'
import SearchInput from 'src/components/SearchInput'
import Text from 'src/components/Text'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { useTightSearch } from 'src/components/useTightSearch'
import InfoIcon from 'src/icons/InfoIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { filterTokens, type TokenFilterChip } from 'src/tokens/picker/filterTokens'
import NetworkMultiSelectBottomSheet from 'src/tokens/picker/NetworkMultiSelectBottomSheet'
import TokenBalanceItem from 'src/tokens/TokenBalanceItem'
import type { TokenInfo, TokenPickerOrigin } from 'src/tokens/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'

/** ms without typing after which a search counts as made. */
export const DEBOUNCE_WAIT_TIME = 200

interface ContentProps {
  origin: TokenPickerOrigin
  /** Closing the picker is up to the caller. The position is that in the list as shown. */
  onTokenSelected: (token: TokenInfo, tokenPositionInList: number) => void
  /** In the order in which to show them. */
  tokens: TokenInfo[]
  /**
   * With neither search nor chips, an empty list shows no message, since there is nothing the user
   * could loosen.
   */
  searchEnabled?: boolean
  title: string
  titleStyle?: StyleProp<TextStyle>
  showPriceUsdUnavailableWarning?: boolean
  /** The chips as they are at first; the picker then keeps their selection. */
  filterChips?: TokenFilterChip[]
  /**
   * Only passed on to analytics with the chosen token; it doesn't change the order here.
   */
  areSwapTokensShuffled?: boolean
}

interface Props extends ContentProps {
  /** `snapToIndex(0)` opens the picker and `close()` closes it. */
  forwardedRef?: RefObject<BottomSheetHandle | null>
  snapPoints?: (string | number)[]
  /** Fills the screen instead of a sheet. */
  isScreen?: boolean
  /** A host of its own shows the sheet within the place where the picker stands; else the caller's does. */
  wrapWithModalProvider?: boolean
}

/** The list from which the user chooses a token, wherever one is needed. */
export default function TokenBottomSheet({
  forwardedRef,
  snapPoints,
  isScreen = false,
  wrapWithModalProvider = true,
  ...contentProps
}: Props) {
  // Stands in when the caller passes no ref. It comes before the return for screens because hooks
  // have to run in every render.
  const ownRef = useRef<BottomSheetHandle>(null)
  // A screen has no sheet, so the ref, the snap points and the modal provider play no part here.
  if (isScreen) {
    return <TokenPicker {...contentProps} List={FlatList} />
  }
  // Inside a sheet the library's own list is needed, as it makes scrolling and dragging the sheet
  // work together. The cast gives it the type of a plain `FlatList`, so that the picker can take
  // either.
  const sheet = (
    <BottomSheetBase forwardedRef={forwardedRef ?? ownRef} snapPoints={snapPoints}>
      <TokenPicker {...contentProps} List={BottomSheetFlatList as unknown as TokenList} />
    </BottomSheetBase>
  )
  return wrapWithModalProvider ? (
    <BottomSheetModalProvider>{sheet}</BottomSheetModalProvider>
  ) : (
    sheet
  )
}

type TokenList = typeof FlatList<TokenInfo>

/**
 * One shared array, so the default isn't made anew in every render. It must not be changed in
 * place.
 */
const noChips: TokenFilterChip[] = []

function TokenPicker({
  origin,
  onTokenSelected,
  tokens,
  searchEnabled = false,
  title,
  titleStyle,
  showPriceUsdUnavailableWarning = false,
  filterChips = noChips,
  areSwapTokensShuffled,
  List,
}: ContentProps & { List: TokenList }) {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  const [searchText, setSearchText] = useState('')
  const isTight = useTightSearch()
  // Reads the prop on the first render only, so chips passed later don't change the selection. The
  // prop still decides whether chips are shown at all and which ones count as preselected.
  const [chips, setChips] = useState(filterChips)
  // The header lies over the list, so the list begins with an empty space of this height. It is 0
  // until the first layout and follows when the title or chips come and go.
  const [headerHeight, setHeaderHeight] = useState(0)
  const listRef = useRef<FlatList<TokenInfo>>(null)
  const networkSheetRef = useRef<BottomSheetHandle>(null)
  const searchReport = useRef<ReturnType<typeof setTimeout>>(undefined)

  const selectedChips = chips.filter(({ isSelected }) => isSelected)
  // Found whether it is selected or not, because its sheet must also open while all networks are
  // shown.
  const networkChip = chips.find(isNetworkChip)
  const shownTokens = filterTokens(tokens, selectedChips, searchText)

  // An effect event sees the tokens of the latest render without making them a dependency, so a
  // refresh of balances doesn't scroll the list away under the user. An empty list has nothing to
  // scroll to.
  const scrollToTop = useEffectEvent(() => {
    if (shownTokens.length) {
      listRef.current?.scrollToOffset({ offset: 0, animated: true })
    }
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was found last belongs at the top; new balances move nothing
  useEffect(() => scrollToTop(), [searchText, chips])

  // The list follows each keystroke at once; only the report waits. Typing "usd" with less than
  // 200 ms between the keys sends one event, with "usd", because each key cancels the timer of the
  // one before.
  const handleSearch = (text: string) => {
    setSearchText(text)
    clearTimeout(searchReport.current)
    searchReport.current = setTimeout(() => {
      AppAnalytics.track(TokenBottomSheetEvents.search_token, { origin, searchInput: text })
    }, DEBOUNCE_WAIT_TIME)
  }

  // An ordinary chip is toggled right here. The network chip only opens its sheet, and its state
  // changes later through `selectNetworks`.
  const handleChipPress = (pressed: TokenFilterChip) => {
    if (isNetworkChip(pressed)) {
      networkSheetRef.current?.snapToIndex(0)
      return
    }
    // Sent with the state before the toggle, so a chip that is selected at this point is being
    // removed. Whether it was preselected is looked up in the caller's chips, not in the current
    // ones.
    AppAnalytics.track(TokenBottomSheetEvents.toggle_tokens_filter, {
      filterId: pressed.id,
      isRemoving: pressed.isSelected,
      isPreSelected: filterChips.some(({ id, isSelected }) => id === pressed.id && isSelected),
    })
    setChips(
      chips.map((chip) =>
        chip.id === pressed.id ? { ...chip, isSelected: !chip.isSelected } : chip
      )
    )
  }

  // The chip counts as a filter only while the choice differs in number from all its networks.
  // With two networks, choosing one gives 1 !== 2 and selects the chip; choosing both gives 2 !==
  // 2, which is false, so the chip no longer filters or appears among the selected filters.
  const selectNetworks = (selectedNetworkIds: NetworkId[]) =>
    setChips(
      chips.map((chip) =>
        isNetworkChip(chip)
          ? {
              ...chip,
              selectedNetworkIds,
              isSelected: selectedNetworkIds.length !== chip.allNetworkIds.length,
            }
          : chip
      )
    )

  // The position is the index in the filtered list. The event goes out first, while the search and
  // filters are those with which the token was found.
  const handleTokenPress = (token: TokenInfo, tokenPositionInList: number) => {
    AppAnalytics.track(TokenBottomSheetEvents.token_selected, {
      origin,
      tokenAddress: token.address,
      tokenId: token.tokenId,
      networkId: token.networkId,
      usedSearchTerm: searchText.length > 0,
      selectedFilters: selectedChips.map(({ id }) => id),
      areSwapTokensShuffled,
      tokenPositionInList,
    })
    onTokenSelected(token, tokenPositionInList)
  }

  // The header is rendered after the list so that it lies on top of it. When space is tight, only
  // the search field stays; chips that are hidden then still filter. Taps persist so that, with
  // the keyboard open, the first tap on a row already chooses it instead of just closing the
  // keyboard. The padding at the end keeps the last row clear of the keyboard and the screen's
  // lower inset.
  return (
    <>
      <List
        ref={listRef}
        data={shownTokens}
        keyExtractor={(token) => token.tokenId}
        renderItem={({ item, index }) => (
          <TokenBalanceItem
            token={item}
            onPress={() => handleTokenPress(item, index)}
            balanceUsdErrorFallback={t('tokenDetails.priceUnavailable')}
            showPriceUsdUnavailableWarning={showPriceUsdUnavailableWarning}
            containerStyle={styles.row}
          />
        )}
        ListHeaderComponent={<View style={{ height: headerHeight }} />}
        ListEmptyComponent={
          searchEnabled || filterChips.length > 0 ? (
            <NoResults searchText={searchText} selectedChips={selectedChips} />
          ) : null
        }
        scrollIndicatorInsets={{ top: headerHeight }}
        contentContainerStyle={[
          { paddingBottom: bottom + keyboardHeight },
          filterChips.length > 0 && styles.fill,
        ]}
        keyboardShouldPersistTaps="always"
        initialNumToRender={12}
        windowSize={7}
        testID="TokenBottomSheet"
      />
      <View
        style={styles.header}
        onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
      >
        {!isTight && (
          <Text accessibilityRole="header" style={[styles.title, titleStyle]}>
            {title}
          </Text>
        )}
        {searchEnabled && (
          <SearchInput
            placeholder={t('tokenBottomSheet.searchAssets')}
            value={searchText}
            onChangeText={handleSearch}
            returnKeyType="search"
            autoCorrect={false}
            spellCheck={false}
          />
        )}
        {filterChips.length > 0 && !isTight && (
          <FilterChipsCarousel chips={chips} onSelectChip={handleChipPress} scrollEnabled={false} />
        )}
      </View>
      {networkChip && (
        <NetworkMultiSelectBottomSheet
          forwardedRef={networkSheetRef}
          allNetworkIds={networkChip.allNetworkIds}
          selectedNetworkIds={networkChip.selectedNetworkIds}
          setSelectedNetworkIds={selectNetworks}
          onSelect={(selectedNetworkIds) =>
            AppAnalytics.track(TokenBottomSheetEvents.network_filter_updated, {
              selectedNetworkIds,
              origin,
            })
          }
        />
      )}
    </>
  )
}

interface NoResultsProps {
  searchText: string
  /**
   * Only those that filter at the moment; a network chip set to all networks isn't among them.
   */
  selectedChips: TokenFilterChip[]
}

export function NoResults({ searchText, selectedChips }: NoResultsProps) {
  const { t } = useTranslation()
  // A network chip gives one name for each chosen network instead of its own, so a stablecoin chip
  // and one limited to Base Sepolia become "Stablecoins" and "Base Sepolia Network".
  const names = selectedChips.flatMap((chip) =>
    isNetworkChip(chip)
      ? chip.selectedNetworkIds.map((networkId) =>
          t('tokenBottomSheet.filters.network', { networkName: NETWORK_NAMES[networkId] })
        )
      : chip.name
  )
  const values = {
    searchTerm: searchText,
    filterNames: names.map((name) => `"${name}"`).join(', '),
  }
  // Without filter names the message speaks of the search alone, even if the text is empty. With
  // names, the text decides whether the search term is mentioned too.
  const text = () => {
    if (!names.length) return t('tokenBottomSheet.noSearchResults', values)
    return searchText
      ? t('tokenBottomSheet.noFilterSearchResults', values)
      : t('tokenBottomSheet.noFilterResults', values)
  }
  return (
    <View style={styles.noResults} testID="TokenBottomSheet/NoResult">
      <InfoIcon color={Colors.infoDark} />
      <Text style={styles.noResultsText}>{text()}</Text>
    </View>
  )
}

/**
 * `fill` lets the content grow to the height of the list even when the filters leave few rows. The
 * header needs an opaque background, as rows scroll beneath it.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    padding: Spacing.Thick24,
    paddingBottom: Spacing.Small12,
    gap: Spacing.Regular16,
    backgroundColor: Colors.white,
  },
  title: typeScale.titleSmall,
  row: { paddingHorizontal: Spacing.Thick24 },
  fill: { flexGrow: 1 },
  noResults: {
    flexDirection: 'row',
    gap: Spacing.Smallest8,
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Regular16,
  },
  noResultsText: { ...typeScale.bodySmall, color: Colors.gray4, flex: 1 },
})
