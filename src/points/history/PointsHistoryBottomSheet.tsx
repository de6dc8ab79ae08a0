import { BottomSheetSectionList } from '@gorhom/bottom-sheet'
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PointsEvents } from 'src/analytics/Events'
import ActivityIndicator from 'src/components/ActivityIndicator'
import BottomSheetBase, { type BottomSheetHandle } from 'src/components/BottomSheetBase'
import { NotificationVariant } from 'src/components/InLineNotification'
import SectionHead from 'src/components/SectionHead'
import Text from 'src/components/Text'
import Toast from 'src/components/Toast'
import AttentionIcon from 'src/icons/Attention'
import { useReconnection } from 'src/networkInfo/useReconnection'
import PointsHistoryCard from 'src/points/history/PointsHistoryCard'
import { useGetHistoryDefinition } from 'src/points/history/useGetHistoryDefinition'
import Notice from 'src/points/Notice'
import {
  nextPageUrlSelector,
  pointsHistorySelector,
  pointsHistoryStatusSelector,
} from 'src/points/selectors'
import { getHistoryStarted } from 'src/points/slice'
import type { PointsHistoryItem } from 'src/points/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { groupFeedItemsInSections } from 'src/transactions/feed/sections'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
}

const snapPoints = ['80%']
const testIdOf = ({ activityId, timestamp }: PointsHistoryItem) => `${activityId}-${timestamp}`

export default function PointsHistoryBottomSheet({ forwardedRef }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const { bottom } = useSafeAreaInsets()
  const status = useSelector(pointsHistoryStatusSelector)
  const history = useSelector(pointsHistorySelector)
  const nextPageUrl = useSelector(nextPageUrlSelector)
  const getDefinition = useGetHistoryDefinition()
  const isEmpty = status !== 'loading' && history.length === 0

  const fetchMore = () => {
    if (!nextPageUrl || status !== 'idle') return
    AppAnalytics.track(PointsEvents.points_screen_activity_fetch_more)
    dispatch(getHistoryStarted({ getNextPage: true }))
  }
  const tryAgain = (getNextPage: boolean) => {
    AppAnalytics.track(PointsEvents.points_screen_activity_try_again_press, { getNextPage })
    dispatch(getHistoryStarted({ getNextPage }))
  }
  useReconnection(status === 'errorFirstPage' || status === 'errorNextPage', () =>
    dispatch(getHistoryStarted({ getNextPage: status === 'errorNextPage' }))
  )
  const learnMore = () => {
    AppAnalytics.track(PointsEvents.points_screen_activity_learn_more_press)
    forwardedRef.current?.close()
  }

  const whyEmpty =
    status === 'errorFirstPage' ? (
      <Notice
        picture={<AttentionIcon size={48} color={Colors.black} />}
        title={t('points.history.error.title')}
        description={t('points.history.error.subtitle')}
        button={{
          text: t('points.history.error.tryAgain'),
          onPress: () => tryAgain(false),
          testID: 'PointsHistoryBottomSheet/TryAgain',
        }}
        testID="PointsHistoryBottomSheet/Error"
      />
    ) : (
      <Notice
        title={t('points.history.empty.title')}
        description={t('points.history.empty.subtitle')}
        button={{
          text: t('points.history.empty.gotIt'),
          onPress: learnMore,
          testID: 'PointsHistoryBottomSheet/GotIt',
        }}
        testID="PointsHistoryBottomSheet/Empty"
      />
    )

  return (
    <BottomSheetBase
      forwardedRef={forwardedRef}
      snapPoints={snapPoints}
      accessibilityLabel={t('points.history.title')}
    >
      {!isEmpty && (
        <Text accessibilityRole="header" style={styles.title}>
          {t('points.history.title')}
        </Text>
      )}
      {/* The sheet itself reaches below the screen's edge, and the toast would go with it. */}
      <View style={styles.body}>
        <BottomSheetSectionList<PointsHistoryItem, { title: string }>
          sections={groupFeedItemsInSections([], history)}
          renderSectionHeader={({ section }) => (
            <SectionHead text={section.title} style={styles.sectionHead} />
          )}
          renderItem={({ item }) => {
            const definition = getDefinition(item)
            return definition ? <PointsHistoryCard {...definition} testID={testIdOf(item)} /> : null
          }}
          ListEmptyComponent={isEmpty ? whyEmpty : null}
          ListFooterComponent={
            status === 'loading' ? (
              <ActivityIndicator
                size="large"
                style={styles.loading}
                testID="PointsHistoryBottomSheet/Loading"
              />
            ) : null
          }
          onEndReached={fetchMore}
          onEndReachedThreshold={0.2}
          stickySectionHeadersEnabled={false}
          contentContainerStyle={{ flexGrow: 1, paddingBottom: bottom }}
          tabIndex={0} // no row takes the focus, and keys must scroll it
          testID="PointsHistoryList"
        />
        <Toast
          showToast={status === 'errorNextPage'}
          variant={NotificationVariant.Error}
          customIcon={<AttentionIcon size={20} color={Colors.errorDark} />}
          title={t('points.history.pageError.title')}
          description={t('points.history.pageError.subtitle')}
          ctaLabel={t('points.history.pageError.refresh')}
          onPressCta={() => tryAgain(true)}
          testID="PointsHistoryBottomSheet/ErrorBanner"
        />
      </View>
    </BottomSheetBase>
  )
}

const styles = StyleSheet.create({
  title: {
    ...typeScale.titleSmall,
    color: Colors.black,
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Small12,
  },
  body: { flex: 1 },
  sectionHead: { paddingHorizontal: Spacing.Thick24 },
  loading: { margin: Spacing.Thick24 },
})
