import { type ReactElement, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, Text, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CeloNewsEvents } from 'src/analytics/Events'
import { celoNewsConfigSelector } from 'src/app/selectors'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import CeloNewsFeedItem, { CeloNewsFeedItemLoading } from 'src/tokens/details/news/CeloNewsFeedItem'
import EmptyView from 'src/tokens/details/news/EmptyView'
import { useFetchArticles } from 'src/tokens/details/news/useFetchArticles'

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
  if (!result) {
    return feedOf([0, 1, 2, 3, 4].map((id) => <CeloNewsFeedItemLoading key={id} />))
  }
  return (
    <>
      {feedOf(
        result.articles.map((article) => <CeloNewsFeedItem key={article.id} article={article} />)
      )}
      {!!readMoreUrl && (
        <View style={styles.readMore}>
          <Button
            type={BtnTypes.SECONDARY}
            size={BtnSizes.FULL}
            text={t('celoNews.readMoreButtonText')}
            onPress={() => readMore(readMoreUrl)}
            testID="CeloNewsFeed/ReadMore"
          />
        </View>
      )}
    </>
  )

  function feedOf(rows: ReactElement[]) {
    return (
      <View testID="CeloNewsFeed">
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('celoNews.headerTitle')}
          </Text>
          <Text style={styles.description}>{t('celoNews.headerDescription')}</Text>
        </View>
        {rows.map((row, index) => (
          <View key={row.key} style={index > 0 && styles.line}>
            {row}
          </View>
        ))}
      </View>
    )
  }
}

const styles = StyleSheet.create({
  header: { padding: Spacing.Thick24, paddingBottom: Spacing.Smallest8, gap: Spacing.Smallest8 },
  title: { ...typeScale.labelSemiBoldMedium, color: Colors.black },
  description: { ...typeScale.bodySmall, color: Colors.gray3 },
  line: { borderTopWidth: 1, borderTopColor: Colors.gray2 },
  readMore: { padding: Spacing.Thick24, borderTopWidth: 1, borderTopColor: Colors.gray2 },
})
