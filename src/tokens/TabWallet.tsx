import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Animated, {
  clamp,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import { useScrollAwareHeader } from 'src/navigator/headers/useScrollAwareHeader'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import {
  positionsWithBalanceSelector,
  positionsWithClaimableRewardsSelector,
  showClaimShortcutsSelector,
} from 'src/positions/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { readable, Spacing } from 'src/styles/styles'
import AssetList from 'src/tokens/AssetList'
import AssetsTokenBalance from 'src/tokens/AssetsTokenBalance'
import AssetTabBar from 'src/tokens/AssetTabBar'
import { AssetTabType } from 'src/tokens/types'

type Props = NativeStackScreenProps<StackParamList, Screens.TabWallet>

/** All that the wallet holds: its total and, below it, tokens, collectibles and positions. */
export default function TabWallet({ navigation, route }: Props) {
  const { t } = useTranslation()
  const activeTab = route.params?.activeAssetTab ?? AssetTabType.Tokens
  const displayPositions = useSelector(positionsWithBalanceSelector).length > 0
  const hasRewards = useSelector(positionsWithClaimableRewardsSelector).length > 0
  const showClaimRewards =
    useSelector(showClaimShortcutsSelector) && hasRewards && activeTab !== AssetTabType.Collectibles

  const [totalHeight, setTotalHeight] = useState(0)
  const [headerHeight, setHeaderHeight] = useState(0)
  const [footerHeight, setFooterHeight] = useState(0)
  const scrollPosition = useSharedValue(0)
  /** The last scroll position, without what overscrolling adds to it. */
  const footerScrolledFrom = useSharedValue(0)
  const footerOffset = useSharedValue(0)

  // The footer leaves as the user scrolls down, and comes back as soon as they scroll up.
  const handleScroll = useAnimatedScrollHandler(
    ({ contentOffset, contentSize, layoutMeasurement }) => {
      scrollPosition.set(contentOffset.y)
      const furthest = Math.max(contentSize.height - layoutMeasurement.height, 0)
      const position = clamp(contentOffset.y, 0, furthest)
      footerOffset.set(
        clamp(footerOffset.get() + position - footerScrolledFrom.get(), 0, footerHeight)
      )
      footerScrolledFrom.set(position)
    },
    [footerHeight]
  )

  // The total scrolls away, the tabs stay.
  const headerStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: -Math.min(scrollPosition.get(), totalHeight || Infinity) }],
  }))
  const headerLineStyle = useAnimatedStyle(() => ({
    opacity: totalHeight && clamp((scrollPosition.get() - totalHeight + 10) / 20, 0, 1),
  }))
  const footerStyle = useAnimatedStyle(() => ({ transform: [{ translateY: footerOffset.get() }] }))

  useScrollAwareHeader({
    navigation,
    title: t('bottomTabsNavigator.wallet.title'),
    scrollPosition,
    startFadeInPosition: totalHeight - 44,
    animationDistance: 20,
  })

  const claimRewards = () => {
    AppAnalytics.track(AssetsEvents.tap_claim_rewards)
    navigate(Screens.DappShortcutsRewards)
  }

  return (
    <View style={styles.screen}>
      <Animated.View
        pointerEvents="box-none"
        style={[styles.header, headerStyle]}
        onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
      >
        <View
          style={styles.total}
          onLayout={({ nativeEvent }) => setTotalHeight(nativeEvent.layout.height)}
        >
          <AssetsTokenBalance showInfo={displayPositions} />
        </View>
        <View style={styles.tabs}>
          <AssetTabBar
            activeTab={activeTab}
            onChange={(activeAssetTab) => navigation.setParams({ activeAssetTab })}
            displayPositions={displayPositions}
          />
        </View>
        <Animated.View style={[styles.headerLine, headerLineStyle]} />
      </Animated.View>
      <AssetList
        activeTab={activeTab}
        listHeaderHeight={headerHeight}
        handleScroll={handleScroll}
      />
      {showClaimRewards && (
        <Animated.View
          style={[styles.footer, footerStyle]}
          onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}
        >
          <Button
            type={BtnTypes.SECONDARY}
            size={BtnSizes.FULL}
            text={t('assets.claimRewards')}
            onPress={claimRewards}
            testID="Assets/ClaimRewards"
          />
        </Animated.View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: Colors.white },
  header: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 0,
    right: 0,
    backgroundColor: Colors.white,
  },
  headerLine: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: 1,
    backgroundColor: Colors.gray2,
  },
  // Its explanation lies over the tabs. Swipes reach the list below, which has no rows there.
  total: {
    ...readable,
    pointerEvents: 'box-none',
    zIndex: 1,
    paddingHorizontal: Spacing.Regular16,
    paddingTop: Spacing.Smallest8,
    paddingBottom: Spacing.Thick24,
  },
  tabs: {
    ...readable,
    paddingHorizontal: Spacing.Regular16,
    paddingBottom: Spacing.Smallest8,
  },
  footer: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    padding: Spacing.Regular16,
    backgroundColor: Colors.white,
    borderTopWidth: 1,
    borderTopColor: Colors.gray2,
  },
})
