import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { type FlatList, ScrollView, StyleSheet, View } from 'react-native'
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import FilterChipsCarousel from 'src/components/FilterChipsCarousel'
import Text from 'src/components/Text'
import { useScrollPositions } from 'src/components/useScrollPositions'
import { TIME_UNTIL_TOKEN_INFO_BECOMES_STALE } from 'src/config'
import EarnTabBar from 'src/earn/home/EarnTabBar'
import LearnMoreBottomSheet from 'src/earn/home/LearnMoreBottomSheet'
import PoolList from 'src/earn/home/PoolList'
import { networksOf, useFilterChips } from 'src/earn/home/useFilterChips'
import { EarnTabType } from 'src/earn/types'
import { holdsShare } from 'src/earn/utils'
import AttentionIcon from 'src/icons/Attention'
import FloatingHeader from 'src/navigator/headers/FloatingHeader'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { refreshPositions } from 'src/positions/actions'
import {
  earnPositionsSelector,
  positionsFetchedAtSelector,
  positionsStatusSelector,
} from 'src/positions/selectors'
import type { EarnPosition } from 'src/positions/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'
import NetworkMultiSelectBottomSheet from 'src/tokens/picker/NetworkMultiSelectBottomSheet'
import { tokensByIdSelector } from 'src/tokens/selectors'
import type { NetworkId } from 'src/web3/networks'

/** A failed fetch matters only when what is stored won't do. */
const poolsFailedToLoad = (state: StoreState) =>
  positionsStatusSelector(state) === 'error' &&
  (!earnPositionsSelector(state).length ||
    Date.now() - (positionsFetchedAtSelector(state) ?? 0) > TIME_UNTIL_TOKEN_INFO_BECOMES_STALE)

type Props = NativeStackScreenProps<StackParamList, Screens.EarnHome>

/** The pools to earn with: all of them, or those that the wallet has a share of. */
export default function EarnHome({ navigation, route }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, Spacing.Regular16)
  const activeTab = route.params?.activeEarnTab ?? EarnTabType.AllPools
  const isMyPools = activeTab === EarnTabType.MyPools

  const pools = useSelector(earnPositionsSelector)
  const networkIds = networksOf(pools)
  const allTokens = useSelector((state) => tokensByIdSelector(state, networkIds))
  const hasFailed = useSelector(poolsFailedToLoad)
  const [chip, setChip] = useState(useFilterChips()[0])
  const tabPools = isMyPools
    ? pools.filter((pool) => holdsShare(pool) && allTokens[pool.dataProps.depositTokenId])
    : pools
  const displayPools = tabPools.filter(({ tokens }) =>
    tokens.some(({ tokenId }) => {
      const token = allTokens[tokenId]
      return token && (!chip.isSelected || chip.filterFn(token, chip.selectedNetworkIds))
    })
  )
  const hasNoPools = !hasFailed && isMyPools && !tabPools.length
  const showsList = !hasFailed && !hasNoPools

  const networkSheet = useRef<BottomSheetHandle>(null)
  const learnMoreSheet = useRef<BottomSheetHandle>(null)
  const [headerHeight, setHeaderHeight] = useState(0)
  const scrollPosition = useSharedValue(0)
  const handleScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollPosition.set(contentOffset.y)
  })
  const list = useRef<FlatList<EarnPosition>>(null)
  useScrollPositions(list, activeTab, scrollPosition)
  // Without the list nothing could scroll the header back.
  useEffect(() => {
    if (!showsList) scrollPosition.set(0)
  }, [showsList, scrollPosition])

  const setSelectedNetworkIds = (selectedNetworkIds: NetworkId[]) =>
    setChip({
      ...chip,
      selectedNetworkIds,
      isSelected: selectedNetworkIds.length !== chip.allNetworkIds.length,
    })
  const onPressLearnMore = () => {
    AppAnalytics.track(EarnEvents.earn_home_learn_more_press)
    learnMoreSheet.current?.snapToIndex(0)
  }
  const tryAgain = () => {
    AppAnalytics.track(EarnEvents.earn_home_error_try_again)
    dispatch(refreshPositions())
  }

  return (
    <View style={styles.screen}>
      <FloatingHeader
        navigation={navigation}
        title={t('earnFlow.home.title')}
        scrollPosition={scrollPosition}
        top={
          <View style={styles.titleRow}>
            <Text accessibilityRole="header" style={styles.title}>
              {t('earnFlow.home.title')}
            </Text>
            <View>
              <FilterChipsCarousel
                chips={[chip]}
                onSelectChip={() => networkSheet.current?.snapToIndex(0)}
                scrollEnabled={false}
                contentContainerStyle={styles.filter}
              />
            </View>
          </View>
        }
        onHeight={setHeaderHeight}
      >
        <EarnTabBar
          activeTab={activeTab}
          onChange={(activeEarnTab) => navigation.setParams({ activeEarnTab })}
        />
      </FloatingHeader>
      {hasFailed && (
        <>
          <Notice
            marginTop={headerHeight}
            icon={<AttentionIcon size={48} color={Colors.black} />}
            title={t('earnFlow.home.errorTitle')}
            description={t('earnFlow.home.errorDescription')}
          />
          <Button
            type={BtnTypes.SECONDARY}
            size={BtnSizes.FULL}
            text={t('earnFlow.home.errorButton')}
            onPress={tryAgain}
            style={[styles.tryAgain, { paddingBottom }]}
          />
        </>
      )}
      {hasNoPools && (
        <Notice
          marginTop={headerHeight}
          title={t('earnFlow.home.noPoolsTitle')}
          description={t('earnFlow.home.noPoolsDescription')}
        />
      )}
      {showsList && (
        <PoolList
          forwardedRef={list}
          handleScroll={handleScroll}
          listHeaderHeight={headerHeight}
          paddingBottom={paddingBottom}
          displayPools={displayPools}
          onPressLearnMore={onPressLearnMore}
        />
      )}
      <LearnMoreBottomSheet learnMoreBottomSheetRef={learnMoreSheet} />
      <NetworkMultiSelectBottomSheet
        forwardedRef={networkSheet}
        allNetworkIds={chip.allNetworkIds}
        selectedNetworkIds={chip.selectedNetworkIds}
        setSelectedNetworkIds={setSelectedNetworkIds}
      />
    </View>
  )
}

EarnHome.navigationOptions = headerWithBackButton

interface NoticeProps {
  marginTop: number
  icon?: ReactNode
  title: string
  description: string
}

function Notice({ marginTop, icon, title, description }: NoticeProps) {
  return (
    <ScrollView style={{ marginTop }} contentContainerStyle={styles.notice}>
      {icon}
      <Text accessibilityRole="header" style={styles.noticeTitle}>
        {title}
      </Text>
      <Text style={styles.noticeText}>{description}</Text>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: Colors.white },
  titleRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Spacing.Smallest8,
  },
  title: typeScale.titleMedium,
  // No wider than its one chip, which has room beside the title.
  filter: { width: 'auto' },
  notice: {
    ...readable,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Thick24,
  },
  noticeTitle: { ...typeScale.labelSemiBoldLarge, textAlign: 'center' },
  noticeText: { ...typeScale.bodySmall, textAlign: 'center' },
  tryAgain: { ...readable, padding: Spacing.Regular16 },
})
