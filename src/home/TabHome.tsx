import { useIsFocused } from '@react-navigation/native'
import { RefreshControl, type ScrollViewProps, StyleSheet, View } from 'react-native'
import { showNotificationSpotlightSelector } from 'src/app/selectors'
import { refreshAllBalances } from 'src/home/actions'
import NftCelebration from 'src/home/celebration/NftCelebration'
import NftRewardBottomSheet from 'src/home/celebration/NftRewardBottomSheet'
import NotificationBox from 'src/home/notifications/NotificationBox'
import ScrollUnderActions from 'src/home/ScrollUnderActions'
import { showNftCelebrationSelector, showNftRewardSelector } from 'src/home/selectors'
import { useHomeVisits } from 'src/home/useHomeVisits'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import Feed from 'src/transactions/feed/Feed'

const renderScrollComponent = (props: ScrollViewProps) => <ScrollUnderActions {...props} />

export default function TabHome() {
  const dispatch = useDispatch()
  const isRefreshing = useSelector((state) => state.home.loading)
  const showCelebration = useSelector(showNftCelebrationSelector)
  const showReward = useSelector(showNftRewardSelector)
  const hasSpotlight = useSelector(showNotificationSpotlightSelector)
  const hasAttention = useIsFocused() && !hasSpotlight
  useHomeVisits()

  const onRefresh = () => void dispatch(refreshAllBalances())

  return (
    <View style={styles.screen} testID="WalletHome">
      <View style={styles.screen} testID="WalletHome/FlatList">
        <Feed
          renderScrollComponent={renderScrollComponent}
          header={<NotificationBox showOnlyHomeScreenNotifications />}
          refreshControl={
            <RefreshControl
              refreshing={isRefreshing}
              onRefresh={onRefresh}
              colors={[Colors.accent]}
              tintColor={Colors.accent}
            />
          }
        />
      </View>
      {hasAttention && showCelebration && <NftCelebration />}
      {hasAttention && showReward && <NftRewardBottomSheet />}
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: Colors.white } })
