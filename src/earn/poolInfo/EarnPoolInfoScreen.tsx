import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import type { PoolProperties } from 'src/earn/events'
import { useRewardsPositions } from 'src/earn/hooks'
import ActionButtons from 'src/earn/poolInfo/ActionButtons'
import BeforeDepositBottomSheet from 'src/earn/poolInfo/BeforeDepositBottomSheet'
import { AgeCard, DailyYieldRateCard, TvlCard, YieldCard } from 'src/earn/poolInfo/Cards'
import DepositAndEarningsCard from 'src/earn/poolInfo/DepositAndEarningsCard'
import InfoBottomSheet, { explanationsOf } from 'src/earn/poolInfo/InfoBottomSheet'
import OutsideLink from 'src/earn/poolInfo/OutsideLink'
import SafetyCard from 'src/earn/poolInfo/SafetyCard'
import TitleSection, { HeaderTitleSection } from 'src/earn/poolInfo/TitleSection'
import { useDepositEntrypointInfo } from 'src/earn/poolInfo/useDepositEntrypointInfo'
import WithdrawBottomSheet from 'src/earn/poolInfo/WithdrawBottomSheet'
import type { PoolInfoType } from 'src/earn/types'
import { usePoolTokens } from 'src/earn/usePoolTokens'
import { holdsShare, poolProperties } from 'src/earn/utils'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { useFadingTitle } from 'src/navigator/headers/useFadingTitle'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import { Colors } from 'src/styles/colors'
import { readable, Spacing } from 'src/styles/styles'
import { NETWORK_NAMES } from 'src/web3/networkNames'

type Props = NativeStackScreenProps<StackParamList, Screens.EarnPoolInfoScreen>

/** One pool as it was when the user chose it, with the ways in and out. */
export default function EarnPoolInfoScreen({ navigation, route }: Props) {
  const { pool } = route.params
  const { appName, dataProps } = pool
  const { dailyYieldRatePercentage = 0, safety, contractCreatedAt, manageUrl } = dataProps
  const commonAnalyticsProps = poolProperties(pool)

  const { height } = useWindowDimensions()
  const { allTokens, tokensInfo } = usePoolTokens(pool)
  const depositToken = allTokens[dataProps.depositTokenId]
  const { hasDepositToken, canCashIn, exchanges, ...swappable } = useDepositEntrypointInfo({
    allTokens,
    pool,
  })
  const canClaim = useRewardsPositions(pool).length > 0
  const { onScroll, onTitleLayout } = useFadingTitle(
    navigation,
    <HeaderTitleSection earnPosition={pool} tokensInfo={tokensInfo} />,
    0.67
  )

  const beforeDepositSheet = useRef<BottomSheetHandle>(null)
  const withdrawSheet = useRef<BottomSheetHandle>(null)
  const infoSheet = useRef<BottomSheetHandle>(null)
  // One sheet explains all cards: each sheet more would make the screen slower to open.
  const [infoType, setInfoType] = useState<PoolInfoType>('yieldRate')

  const explain = (type: PoolInfoType) => () => {
    AppAnalytics.track(EarnEvents.earn_pool_info_tap_info_icon, { type, ...commonAnalyticsProps })
    setInfoType(type)
    infoSheet.current?.snapToIndex(0)
  }
  const onPressDeposit = () => {
    AppAnalytics.track(EarnEvents.earn_pool_info_tap_deposit, {
      ...commonAnalyticsProps,
      hasDepositToken,
      ...swappable,
    })
    if (hasDepositToken) navigate(Screens.EarnEnterAmount, { pool })
    else beforeDepositSheet.current?.snapToIndex(0)
  }
  const onPressWithdraw = () => {
    AppAnalytics.track(EarnEvents.earn_pool_info_tap_withdraw, {
      ...commonAnalyticsProps,
      poolAmount: pool.balance,
    })
    if (getFeatureGate(StatsigFeatureGates.ALLOW_EARN_PARTIAL_WITHDRAWAL)) {
      withdrawSheet.current?.snapToIndex(0)
    } else {
      navigate(Screens.EarnConfirmationScreen, { pool, mode: 'Exit' })
    }
  }

  return (
    <View style={styles.screen} testID="EarnPoolInfoScreen">
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={[styles.content, Platform.OS === 'android' && { minHeight: height }]}
      >
        <TitleSection
          title={pool.displayProps.title}
          tokensInfo={tokensInfo}
          providerName={appName}
          networkName={NETWORK_NAMES[pool.networkId]}
          onLayout={onTitleLayout}
        />
        <View style={styles.cards}>
          {holdsShare(pool) && (
            <DepositAndEarningsCard earnPosition={pool} onInfoIconPress={explain('deposit')} />
          )}
          <YieldCard
            earnPosition={pool}
            tokensInfo={tokensInfo}
            onInfoIconPress={explain('yieldRate')}
          />
          {dailyYieldRatePercentage > 0 && (
            <DailyYieldRateCard
              dailyYieldRate={dailyYieldRatePercentage}
              onInfoIconPress={explain('dailyYieldRate')}
            />
          )}
          {!!safety && (
            <SafetyCard
              safety={safety}
              commonAnalyticsProps={commonAnalyticsProps}
              onInfoIconPress={explain('safetyScore')}
            />
          )}
          <TvlCard earnPosition={pool} onInfoIconPress={explain('tvl')} />
          {!!contractCreatedAt && (
            <AgeCard ageOfPool={new Date(contractCreatedAt)} onInfoIconPress={explain('age')} />
          )}
          {!!manageUrl && !!appName && (
            <LearnMoreTouchable
              url={manageUrl}
              providerName={appName}
              commonAnalyticsProps={commonAnalyticsProps}
            />
          )}
        </View>
      </Animated.ScrollView>
      <ActionButtons
        earnPosition={pool}
        // A token that the wallet doesn't know can be neither spent nor got. The way out stays open.
        onPressDeposit={depositToken && onPressDeposit}
        onPressWithdraw={onPressWithdraw}
      />
      <InfoBottomSheet
        infoBottomSheetRef={infoSheet}
        providerName={appName}
        {...explanationsOf(dataProps)[infoType]}
      />
      {!!depositToken && (
        <BeforeDepositBottomSheet
          forwardedRef={beforeDepositSheet}
          token={depositToken}
          pool={pool}
          canAdd={canCashIn}
          exchanges={exchanges}
          {...swappable}
        />
      )}
      <WithdrawBottomSheet forwardedRef={withdrawSheet} pool={pool} canClaim={canClaim} />
    </View>
  )
}

EarnPoolInfoScreen.navigationOptions = headerWithBackButton

interface LearnMoreProps {
  url: string
  providerName: string
  commonAnalyticsProps: PoolProperties
}

function LearnMoreTouchable({ url, providerName, commonAnalyticsProps }: LearnMoreProps) {
  const { t } = useTranslation()
  return (
    <OutsideLink
      text={t('earnFlow.poolInfoScreen.learnMoreOnProvider', { providerName })}
      url={url}
      onOpen={() => AppAnalytics.track(EarnEvents.earn_pool_info_view_pool, commonAnalyticsProps)}
    />
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.white },
  content: { ...readable, gap: Spacing.Thick24, padding: Spacing.Thick24 },
  cards: { gap: Spacing.Regular16 },
})
