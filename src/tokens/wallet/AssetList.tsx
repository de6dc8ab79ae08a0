/*
 * Shows the wallet's tokens, collectibles or positions in one animated list, depending on the
 * active tab. Selectors supply the data, which is turned into rows of a common type, and a single
 * render function picks the component from the row's shape. Scroll events and the scroll position
 * are shared with the parent, whose header overlaps the list. NFTs are fetched on mount and again
 * whenever their tab comes into view.
 */
import { useFocusEffect } from '@react-navigation/native'
import { type ComponentProps, useCallback, useRef } from 'react'
import { type FlatList, StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { type SharedValue } from 'react-native-reanimated'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import { hideWalletBalancesSelector } from 'src/app/selectors'
import Text from 'src/components/Text'
import { useScrollPositions } from 'src/components/useScrollPositions'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { NftPair, NoNfts } from 'src/nfts/Collectibles'
import { nftsWithMetadataSelector } from 'src/nfts/selectors'
import { fetchNfts } from 'src/nfts/slice'
import type { OwnedNft } from 'src/nfts/types'
import PositionItem from 'src/positions/PositionItem'
import { positionsWithBalanceSelector } from 'src/positions/selectors'
import type { Position } from 'src/positions/types'
import { useFeatureGate, useMultichainFeatures } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'
import { getTokenAnalyticsProps } from 'src/tokens/analytics'
import { sortedTokensWithBalanceOrShowZeroBalanceSelector } from 'src/tokens/selectors'
import TokenBalanceItem from 'src/tokens/TokenBalanceItem'
import { AssetTabType, type TokenInfo } from 'src/tokens/types'
import ImportTokensItem from 'src/tokens/wallet/ImportTokensItem'
import { useOnMount } from 'src/utils/useOnMount'

/**
 * Rows carry no type tag: the property beside the key tells them apart, so a new kind needs a
 * property name of its own. Keys must be unique within a tab.
 */
type Row =
  | { key: string; token: TokenInfo }
  | { key: string; nfts: OwnedNft[] }
  | { key: string; appName: string }
  | { key: string; position: Position }

interface Props {
  activeTab: AssetTabType
  /** The header lies over the top of the list; 0 until it has been measured. */
  listHeaderHeight: number
  handleScroll: ComponentProps<typeof Animated.FlatList>['onScroll']
  scrollPosition: SharedValue<number>
}

/** What the wallet holds, of one kind at a time. */
export default function AssetList({
  activeTab,
  listHeaderHeight,
  handleScroll,
  scrollPosition,
}: Props) {
  const list = useRef<FlatList<Row>>(null)
  const dispatch = useDispatch()
  const { height } = useWindowDimensions()
  const { showBalances: networkIds } = useMultichainFeatures()
  const isImportEnabled = useFeatureGate(StatsigFeatureGates.SHOW_IMPORT_TOKENS_FLOW)
  const tokens = useSelector((state) =>
    sortedTokensWithBalanceOrShowZeroBalanceSelector(state, networkIds)
  )
  const positions = useSelector(positionsWithBalanceSelector)
  const hideBalances = useSelector(hideWalletBalancesSelector)
  const nfts = useSelector(nftsWithMetadataSelector)

  // Runs whichever tab is open, so that collectibles can be loaded before the user turns to them.
  useOnMount(() => void dispatch(fetchNfts()))
  // An NFT may have come since the last look.
  const showsCollectibles = activeTab === AssetTabType.Collectibles
  // useFocusEffect runs its callback on focus and again when the callback changes. Memoizing it
  // limits that to a change of tab; a new function at each render would fetch each time.
  const refreshCollectibles = useCallback(() => {
    if (showsCollectibles) dispatch(fetchNfts())
  }, [showsCollectibles, dispatch])
  useFocusEffect(refreshCollectibles)
  useScrollPositions(list, activeTab, scrollPosition)

  // Functions, so that only the active tab's rows are built. The record type demands an entry for
  // every tab.
  const rows: Record<AssetTabType, () => Row[]> = {
    [AssetTabType.Tokens]: () => tokens.map((token) => ({ key: token.tokenId, token })),
    [AssetTabType.Collectibles]: () => nftRows(nfts),
    [AssetTabType.Positions]: () => positionRows(positions),
  }

  // Checks for the property that each kind of row has; what matches none of them is a token.
  const renderRow: ComponentProps<typeof FlatList<Row>>['renderItem'] = ({ item }) => {
    if ('nfts' in item) return <NftPair nfts={item.nfts} />
    if ('appName' in item) {
      return <Text style={styles.appName}>{item.appName.toLocaleUpperCase()}</Text>
    }
    return 'position' in item ? (
      <PositionItem position={item.position} hideBalances={hideBalances} />
    ) : (
      <TokenBalanceItem
        token={item.token}
        hideBalances={hideBalances}
        onPress={() => openToken(item.token)}
      />
    )
  }

  // Until the header is measured the list is rendered but transparent, so its content isn't seen
  // jumping down. The spacer on top then keeps the first row clear of the header.
  return (
    <Animated.FlatList
      ref={list}
      data={rows[activeTab]()}
      renderItem={renderRow}
      keyExtractor={({ key }) => key}
      onScroll={handleScroll}
      scrollEventThrottle={16}
      // A short list is still high enough for the header to scroll away.
      contentContainerStyle={[readable, { minHeight: height }]}
      scrollIndicatorInsets={{ top: listHeaderHeight }}
      style={{ opacity: listHeaderHeight ? 1 : 0 }}
      ListHeaderComponent={<View style={{ height: listHeaderHeight }} />}
      ListEmptyComponent={showsCollectibles ? <NoNfts /> : null}
      ListFooterComponent={
        isImportEnabled && activeTab === AssetTabType.Tokens ? <ImportTokensItem /> : null
      }
      initialNumToRender={12}
      windowSize={7}
      testID="Assets"
    />
  )
}

/**
 * Two NFTs to a row. Five of them give ceil(5 / 2) = 3 rows, from the slices 0–2, 2–4 and 4–6; the
 * last holds a single NFT.
 */
const nftRows = (nfts: OwnedNft[]): Row[] =>
  Array.from({ length: Math.ceil(nfts.length / 2) }, (_, row) => ({
    key: `nfts:${row}`,
    nfts: nfts.slice(2 * row, 2 * row + 2),
  }))

/** Under the name of each app, in the order in which the apps first occur. */
function positionRows(positions: Position[]): Row[] {
  // A map keeps the order in which its keys were added. Positions of the apps A, B, A come out as
  // title A, both of its positions, title B and its one position.
  const byApp = new Map<string, Position[]>()
  for (const position of positions) {
    byApp.set(position.appName, [...(byApp.get(position.appName) ?? []), position])
  }
  // The prefix keeps a position's key from clashing with a title's key, which is the bare app
  // name.
  return [...byApp].flatMap(([appName, itsPositions]) => [
    { key: appName, appName },
    ...itsPositions.map((position) => ({ key: `position:${position.positionId}`, position })),
  ])
}

function openToken(token: TokenInfo) {
  navigate(Screens.TokenDetails, { tokenId: token.tokenId })
  AppAnalytics.track(AssetsEvents.tap_asset, {
    ...getTokenAnalyticsProps(token),
    title: token.symbol,
    description: token.name,
    assetType: 'token',
  })
}

const styles = StyleSheet.create({
  appName: {
    ...typeScale.labelXSmall,
    color: Colors.gray3,
    paddingHorizontal: Spacing.Regular16,
    paddingTop: Spacing.Regular16,
  },
})
