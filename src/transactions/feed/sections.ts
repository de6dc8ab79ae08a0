import { formatFeedSectionTitle, timeDeltaInDays } from 'src/i18n/time'
import { translator } from 'src/i18n/translator'
import type { FeedSection } from 'src/transactions/feed/types'

const RECENT_DAYS = 7

/** What is pending and what is a week old at most, then the months. @param others the newest first */
export function groupFeedItemsInSections<Item extends { timestamp: number }>(
  pending: Item[],
  others: Item[]
): FeedSection<Item>[] {
  const recent = translator.t('feedSectionHeaderRecent')
  const sections = new Map<string, Item[]>()
  if (pending.length > 0) sections.set(recent, [...pending])
  const now = Date.now()
  for (const item of others) {
    const title =
      timeDeltaInDays(now, item.timestamp) <= RECENT_DAYS
        ? recent
        : formatFeedSectionTitle(item.timestamp, translator)
    const data = sections.get(title) ?? []
    data.push(item)
    sections.set(title, data)
  }
  return [...sections].map(([title, data]) => ({ title, data }))
}
