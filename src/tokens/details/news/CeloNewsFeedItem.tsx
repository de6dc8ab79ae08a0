import { formatDistanceToNowStrict } from 'date-fns/formatDistanceToNowStrict'
import { Image } from 'expo-image'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CeloNewsEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import { currentDateLocale } from 'src/i18n/translator'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { NewsArticle } from 'src/tokens/details/news/api'

export default function CeloNewsFeedItem({ article }: { article: NewsArticle }) {
  const { i18n } = useTranslation()
  const { link, author, title, articleImage, createdAt } = article
  const age =
    createdAt === undefined
      ? ''
      : formatDistanceToNowStrict(createdAt, { locale: currentDateLocale(i18n.language) })

  const handlePress = () => {
    AppAnalytics.track(CeloNewsEvents.celo_news_article_tap, { url: link })
    navigate(Screens.WebViewScreen, { uri: link })
  }
  return (
    <Touchable onPress={handlePress} style={[styles.item, ringInside]} testID="CeloNewsFeedItem">
      <View style={[styles.line, styles.details]}>
        <Text style={styles.detail}>{author}</Text>
        <Text style={styles.detail}>{age}</Text>
      </View>
      <View style={styles.line}>
        <Text style={styles.title}>{title}</Text>
        {!!articleImage && (
          <Image source={articleImage} style={styles.image} accessibilityLabel="" />
        )}
      </View>
    </Touchable>
  )
}

/** The shape of an article while the articles load. */
export function CeloNewsFeedItemLoading() {
  const opacity = useSharedValue(1)
  const shimmer = useAnimatedStyle(() => ({ opacity: opacity.get() }))
  useEffect(() => {
    opacity.set(withRepeat(withTiming(0.3, { duration: 800 }), -1, true))
  }, [opacity])
  return (
    <Animated.View style={[styles.item, shimmer]}>
      <View style={[styles.placeholder, { width: 60 }]} />
      <View style={styles.line}>
        <View style={styles.placeholderTitle}>
          <View style={styles.placeholder} />
          <View style={[styles.placeholder, { width: '60%' }]} />
        </View>
        <View style={[styles.image, styles.placeholder]} />
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  item: {
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Regular16,
    gap: Spacing.Smallest8,
  },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: Spacing.Regular16 },
  details: { flexWrap: 'wrap', rowGap: 0 },
  detail: { ...typeScale.bodySmall, color: Colors.gray3, maxWidth: '100%' },
  title: { ...typeScale.labelMedium, flex: 1 },
  image: { width: 44, height: 44, borderRadius: 4 },
  placeholder: { minHeight: 16, borderRadius: 4, backgroundColor: Colors.gray2 },
  placeholderTitle: { flex: 1, gap: Spacing.Smallest8 },
})
