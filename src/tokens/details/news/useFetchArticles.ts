import { useReconnection } from 'src/networkInfo/useReconnection'
import { fetchArticles, TAG } from 'src/tokens/details/news/api'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'

/** Fetches the news once, and again when asked. */
export function useFetchArticles() {
  const articles = useAsync(fetchArticles, [], {
    onError: (error) => Logger.error(TAG, 'Failed to fetch articles', error),
  })
  useReconnection(articles.status === 'error', articles.execute)
  return articles
}
