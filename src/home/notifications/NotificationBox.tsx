import { useEffect, useRef, useState } from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import { ScrollDirection } from 'src/analytics/types'
import Pagination from 'src/components/Pagination'
import { SHOWS_SIDEWAYS_BAR } from 'src/components/sidewaysBar'
import { asListItem, byPriority } from 'src/home/notifications/useNotifications'
import { useSimpleActions } from 'src/home/notifications/useSimpleActions'
import { contentPadding } from 'src/styles/styles'

interface Props {
  showOnlyHomeScreenNotifications: boolean
}

/** The cards of the home tab's box, in which no message of the inbox shows. */
export const useNotifications = (showOnlyHomeScreenNotifications: boolean) =>
  byPriority(useSimpleActions().map(asListItem)).filter(
    (card) => card.showOnHomeScreen || !showOnlyHomeScreenNotifications
  )

/** Cards side by side, one to a page. */
export default function NotificationBox({ showOnlyHomeScreenNotifications }: Props) {
  const { width } = useWindowDimensions()
  const cards = useNotifications(showOnlyHomeScreenNotifications)
  const [page, setPage] = useState(0)
  const furthestSeen = useRef(-1)

  const shown = cards[page]
  useEffect(() => {
    if (!shown || page <= furthestSeen.current) return
    furthestSeen.current = page
    AppAnalytics.track(HomeEvents.notification_impression, {
      notificationId: shown.id,
      notificationType: shown.type,
    })
  }, [page, shown])

  if (cards.length === 0) return null

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const newPage = Math.round(nativeEvent.contentOffset.x / width)
    if (newPage === page) return
    const direction = newPage > page ? ScrollDirection.next : ScrollDirection.previous
    AppAnalytics.track(HomeEvents.notification_scroll, { direction })
    setPage(newPage)
  }

  return (
    <View>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={SHOWS_SIDEWAYS_BAR && cards.length > 1}
        onScroll={handleScroll}
        scrollEventThrottle={16}
        testID="CTA/ScrollContainer"
      >
        {cards.map((card) => (
          <View
            key={card.id}
            style={[styles.page, { width }]}
            testID={`NotificationView/${card.id}`}
          >
            {card.renderElement({})}
          </View>
        ))}
      </ScrollView>
      <Pagination count={cards.length} activeIndex={page} />
    </View>
  )
}

const styles = StyleSheet.create({ page: { flexGrow: 1, padding: contentPadding } })
