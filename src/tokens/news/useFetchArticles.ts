/*
 * Loads news articles from the app's cloud functions and keeps the state of the request for a
 * component. fetchArticles throws on any reply it can't use, and the hook turns that into the
 * status 'error', so callers never have to catch anything.
 */
import { useState } from 'react'
import { ensureError } from 'src/utils/ensureError'
import { fetchWithTimeout } from 'src/utils/fetchWithTimeout'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { networkConfig } from 'src/web3/networkConfig'

const TAG = 'exchange/CeloNewsFeed'

export interface NewsArticle {
  id: number | string
  /** The address of the article's page. */
  link: string
  author: string
  createdAt: string | number
  title: string
  articleImage?: string
}

/**
 * The optional undefined result lets callers read result without checking the status first.
 */
type Request =
  | { status: 'loading' | 'error'; result?: undefined }
  | { status: 'success'; result: { articles: NewsArticle[] } }

async function fetchArticles(): Promise<{ articles: NewsArticle[] }> {
  Logger.info(TAG, 'Fetching articles...')
  const response = await fetchWithTimeout(`${networkConfig.cloudFunctionsUrl}/getCeloNewsFeed`)
  Logger.info(TAG, `Articles fetched (statusCode=${response.status})`)
  // fetch rejects only when no response arrives; an answer such as 404 or 500 resolves and has to
  // be turned into an error here.
  if (!response.ok) {
    throw new Error(`Failed to fetch articles: ${response.status} ${response.statusText}`)
  }
  const { articles } = await response.json()
  // Only the list itself is checked, not the fields of its articles.
  if (!Array.isArray(articles)) {
    throw new Error('No articles in the reply')
  }
  return { articles }
}

/** Fetches the news once, and again when asked. */
export function useFetchArticles() {
  const [request, setRequest] = useState<Request>({ status: 'loading' })

  const run = async () => {
    // Starting again drops the former result, so earlier articles are gone while loading.
    setRequest({ status: 'loading' })
    try {
      setRequest({ status: 'success', result: await fetchArticles() })
    } catch (error) {
      Logger.error(TAG, 'Failed to fetch articles', ensureError(error))
      setRequest({ status: 'error' })
    }
  }
  useOnMount(() => {
    run()
  })

  return { ...request, execute: run }
}
