import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappShortcutsEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import RewardCard, { getRewardValueUsd } from 'src/positions/rewards/RewardCard'
import { keyOfReward, useShownRewards } from 'src/positions/rewards/useShownRewards'
import { getClaimableRewardId, triggeredShortcutsStatusSelector } from 'src/positions/selectors'
import { denyExecuteShortcut, triggerShortcut } from 'src/positions/slice'
import type { ClaimablePosition } from 'src/positions/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'dapps/DappShortcutsRewards'

type Props = NativeStackScreenProps<StackParamList, Screens.DappShortcutsRewards>

/** The rewards that wait in the wallet's positions. */
export default function DappShortcutsRewards({ navigation }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, Spacing.Thick24)
  const address = useSelector(walletAddressSelector)
  const rewards = useShownRewards()

  useOnMount(() => {
    AppAnalytics.track(DappShortcutsEvents.dapp_shortcuts_rewards_screen_open, {
      numRewards: rewards.length,
    })
  })

  // A sheet that was closed before it had anything to show has given no answer.
  const runs = useSelector(triggeredShortcutsStatusSelector)
  const dropUnanswered = useEffectEvent(() => {
    for (const [rewardId, { status }] of Object.entries(runs)) {
      if (status === 'loading' || status === 'pendingAccept')
        dispatch(denyExecuteShortcut(rewardId))
    }
  })
  useEffect(() => navigation.addListener('focus', () => dropUnanswered()), [navigation])

  const createConfirmClaimRewardHandler = (reward: ClaimablePosition) => () => {
    if (!address) return Logger.error(TAG, 'No wallet address found when claiming reward')
    const { appName, appId, networkId, positionId, claimableShortcut } = reward
    const { id: shortcutId, claimableTokens } = claimableShortcut
    const rewardId = getClaimableRewardId(reward.address, claimableShortcut)
    AppAnalytics.track(DappShortcutsEvents.dapp_shortcuts_reward_claim_start, {
      appName,
      shortcutId,
      rewardId,
      appId,
      network: networkId,
      rewardTokens: claimableTokens.map(({ symbol }) => symbol).join(', '),
      rewardAmounts: claimableTokens.map(({ balance }) => balance).join(', '),
      claimableValueUsd: getRewardValueUsd(reward).toFixed(),
    })
    dispatch(
      triggerShortcut({
        id: rewardId,
        appName,
        appImage: reward.displayProps.imageUrl,
        data: {
          address,
          appId,
          networkId,
          positionId,
          positionAddress: reward.address,
          shortcutId,
        },
      })
    )
    navigate(Screens.DappShortcutTransactionRequest, { rewardId })
  }

  return (
    <FlatList
      data={rewards}
      keyExtractor={keyOfReward}
      renderItem={({ item }) => (
        <RewardCard reward={item} onClaim={createConfirmClaimRewardHandler(item)} />
      )}
      ListHeaderComponent={
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('dappShortcuts.claimRewardsScreen.title')}
          </Text>
          <Text style={styles.description}>
            {t('dappShortcuts.claimRewardsScreen.description')}
          </Text>
        </View>
      }
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingBottom }]}
      testID="DappShortcutsRewards"
    />
  )
}

DappShortcutsRewards.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.white },
  content: { ...readable, gap: Spacing.Regular16, paddingHorizontal: Spacing.Thick24 },
  header: { gap: Spacing.Smallest8, paddingVertical: Spacing.Smallest8 },
  title: typeScale.titleMedium,
  description: { ...typeScale.bodySmall, color: Colors.gray3 },
})
