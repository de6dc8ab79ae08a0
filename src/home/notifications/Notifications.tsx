import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewToken } from 'react-native'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import type { NotificationListItem } from 'src/home/notifications/types'
import { useNotifications } from 'src/home/notifications/useNotifications'
import ThumbsUpIllustration from 'src/icons/ThumbsUpIllustration'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { useFadingTitle } from 'src/navigator/headers/useFadingTitle'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

const whenSeen = { itemVisiblePercentThreshold: 100, minimumViewTime: 500 }

function impressionRecorder() {
  const seen = new Set<string>()
  return ({ viewableItems }: { viewableItems: ViewToken<NotificationListItem>[] }) => {
    for (const { item, index } of viewableItems) {
      if (seen.has(item.id)) continue
      seen.add(item.id)
      AppAnalytics.track(HomeEvents.notification_impression, {
        notificationId: item.id,
        notificationType: item.type,
        notificationPositionInList: index ?? undefined,
      })
      item.onView?.()
    }
  }
}

type Props = NativeStackScreenProps<StackParamList, Screens.NotificationCenter>

export default function Notifications({ navigation }: Props) {
  const { t } = useTranslation()
  const paddingBottom = useSafeAreaInsets().bottom + Spacing.Regular16
  const cards = useNotifications()
  const { onScroll, onTitleLayout } = useFadingTitle(navigation, t('notifications'), 0.2)
  // A list takes one such listener for its whole life.
  const [recordImpressions] = useState(impressionRecorder)

  useOnMount(() => {
    AppAnalytics.track(HomeEvents.notification_center_opened, { notificationsCount: cards.length })
  })

  return (
    <Animated.FlatList
      data={cards}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <View style={styles.card} testID={`NotificationView/${item.id}`}>
          {item.renderElement({ index })}
        </View>
      )}
      ListHeaderComponent={
        <Text accessibilityRole="header" onLayout={onTitleLayout} style={styles.title}>
          {t('notifications')}
        </Text>
      }
      ListEmptyComponent={
        <View style={styles.empty} testID="NotificationCenter/EmptyState">
          <ThumbsUpIllustration />
          <Text style={styles.text}>{t('noNotificationsPlaceholder')}</Text>
        </View>
      }
      viewabilityConfig={whenSeen}
      onViewableItemsChanged={recordImpressions}
      onScroll={onScroll}
      scrollEventThrottle={16}
      contentContainerStyle={[styles.content, { paddingBottom }]}
      testID="NotificationCenter"
    />
  )
}

Notifications.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  text: typeScale.bodyMedium,
  content: { ...readable, flexGrow: 1, paddingHorizontal: Spacing.Thick24 },
  title: { ...typeScale.titleMedium, color: Colors.black, paddingTop: Spacing.Smallest8 },
  card: { paddingTop: Spacing.Thick24 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.Thick24 },
})
