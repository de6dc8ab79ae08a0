import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CeloNewsEvents } from 'src/analytics/Events'
import { celoNewsConfigSelector } from 'src/app/selectors'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { NewsArticle } from 'src/tokens/details/news/api'
import CeloNewsFeedItem, { CeloNewsFeedItemLoading } from 'src/tokens/details/news/CeloNewsFeedItem'
import EmptyView from 'src/tokens/details/news/EmptyView'
import { useFetchArticles } from 'src/tokens/details/news/useFetchArticles'

/** Stand for the articles while these load. */
const PLACEHOLDERS = [0, 1, 2, 3, 4]

/** What is new about Celo. */
export default function CeloNewsFeed() {
  const { t } = useTranslation()
  const { readMoreUrl } = useSelector(celoNewsConfigSelector) ?? {}
  const { status, result, execute } = useFetchArticles()

  useEffect(() => {
    AppAnalytics.track(CeloNewsEvents.celo_news_screen_open)
  }, [])

  const retry = () => {
    AppAnalytics.track(CeloNewsEvents.celo_news_retry_tap)
    execute()
  }
  const readMore = (url: string) => {
    AppAnalytics.track(CeloNewsEvents.celo_news_bottom_read_more_tap, { url })
    navigate(Screens.WebViewScreen, { uri: url })
  }

  if (status === 'error') {
    return (
      <EmptyView text={t('celoNews.loadingError')}>
        <Button
          type={BtnTypes.SECONDARY}
          size={BtnSizes.FULL}
          text={t('celoNews.retryButtonText')}
          onPress={retry}
          testID="CeloNewsFeed/Retry"
        />
      </EmptyView>
    )
  }
  return (
    <FlatList<NewsArticle | number>
      data={result?.articles ?? PLACEHOLDERS}
      keyExtractor={(row) => String(typeof row === 'number' ? row : row.id)}
      renderItem={({ item }) =>
        typeof item === 'number' ? <CeloNewsFeedItemLoading /> : <CeloNewsFeedItem article={item} />
      }
      ItemSeparatorComponent={Line}
      ListHeaderComponent={
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('celoNews.headerTitle')}
          </Text>
          <Text style={styles.description}>{t('celoNews.headerDescription')}</Text>
        </View>
      }
      ListFooterComponent={
        result && readMoreUrl ? (
          <View style={styles.readMore}>
            <Button
              type={BtnTypes.SECONDARY}
              size={BtnSizes.FULL}
              text={t('celoNews.readMoreButtonText')}
              onPress={() => readMore(readMoreUrl)}
            />
          </View>
        ) : null
      }
      testID="CeloNewsFeed"
    />
  )
}

const Line = () => <View style={styles.line} />

const styles = StyleSheet.create({
  header: { padding: Spacing.Thick24, paddingBottom: Spacing.Smallest8, gap: Spacing.Smallest8 },
  title: typeScale.labelSemiBoldMedium,
  description: { ...typeScale.bodySmall, color: Colors.gray3 },
  line: { height: 1, backgroundColor: Colors.gray2 },
  readMore: { padding: Spacing.Thick24, borderTopWidth: 1, borderTopColor: Colors.gray2 },
})
