import { fetchArticles, TAG } from 'src/tokens/details/news/api'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'

/** Fetches the news once, and again when asked. */
export const useFetchArticles = () =>
  useAsync(fetchArticles, [], {
    onError: (error) => Logger.error(TAG, 'Failed to fetch articles', error),
  })
