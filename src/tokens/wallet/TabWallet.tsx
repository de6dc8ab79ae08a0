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
import FloatingHeader from 'src/navigator/headers/FloatingHeader'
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
import { Spacing } from 'src/styles/styles'
import { AssetTabType } from 'src/tokens/types'
import AssetList from 'src/tokens/wallet/AssetList'
import AssetsTokenBalance from 'src/tokens/wallet/AssetsTokenBalance'
import TabBar from 'src/tokens/wallet/TabBar'

type Props = NativeStackScreenProps<StackParamList, Screens.TabWallet>

/** All that the wallet holds: its total and, below it, tokens, collectibles and positions. */
export default function TabWallet({ navigation, route }: Props) {
  const { t } = useTranslation()
  const activeTab = route.params?.activeAssetTab ?? AssetTabType.Tokens
  const displayPositions = useSelector(positionsWithBalanceSelector).length > 0
  const hasRewards = useSelector(positionsWithClaimableRewardsSelector).length > 0
  const showClaimRewards =
    useSelector(showClaimShortcutsSelector) && hasRewards && activeTab !== AssetTabType.Collectibles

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

  const footerStyle = useAnimatedStyle(() => ({ transform: [{ translateY: footerOffset.get() }] }))

  const claimRewards = () => {
    AppAnalytics.track(AssetsEvents.tap_claim_rewards)
    navigate(Screens.DappShortcutsRewards)
  }

  return (
    <View style={styles.screen}>
      <FloatingHeader
        navigation={navigation}
        title={t('bottomTabsNavigator.wallet.title')}
        scrollPosition={scrollPosition}
        top={<AssetsTokenBalance showInfo={displayPositions} />}
        onHeight={setHeaderHeight}
      >
        <TabBar
          activeTab={activeTab}
          onChange={(activeAssetTab) => navigation.setParams({ activeAssetTab })}
          displayPositions={displayPositions}
        />
      </FloatingHeader>
      <AssetList
        activeTab={activeTab}
        listHeaderHeight={headerHeight}
        handleScroll={handleScroll}
        scrollPosition={scrollPosition}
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
          />
        </Animated.View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: Colors.white },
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
