import { checked } from 'src/api/checked'
import { request } from 'src/api/request'
import * as s from 'src/api/schemas'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

export const TAG = 'exchange/CeloNewsFeed'

const article = v.object({
  id: v.union([v.number(), s.shortText]),
  link: s.webAddress,
  author: s.shortText,
  createdAt: s.ifValid(v.union([s.dateText, s.time])),
  title: s.textUpTo(1000),
  articleImage: s.ifValid(s.webAddress),
})
const feed = v.object({ articles: s.listOf(article, 'article') })

export type NewsArticle = v.InferOutput<typeof article>

export function fetchArticles(signal: AbortSignal) {
  Logger.info(TAG, 'Fetching articles...')
  const logStatus = (status: number) => Logger.info(TAG, `Articles fetched (statusCode=${status})`)
  return request(`${networkConfig.cloudFunctionsUrl}/getCeloNewsFeed`, {
    signal,
    reply: (json, status) => {
      logStatus(status)
      return checked(feed, json, 'news')
    },
    failure: ({ status, statusText }) => {
      logStatus(status)
      return `Failed to fetch articles: ${status} ${statusText}`
    },
  })
}
