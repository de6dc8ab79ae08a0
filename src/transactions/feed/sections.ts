import { formatFeedSectionTitle, timeDeltaInDays } from 'src/i18n/time'
import { translator } from 'src/i18n/translator'
import type { FeedSection } from 'src/transactions/feed/types'

const RECENT_DAYS = 7

/** What is pending and what is a week old at most, then the months, the latest first. */
export function groupFeedItemsInSections<Item extends { timestamp: number }>(
  pending: Item[],
  others: Item[]
): FeedSection<Item>[] {
  const recent = translator.t('feedSectionHeaderRecent')
  /** By title, each with the age in days of the item that began it. */
  const sections = new Map<string, { age: number; data: Item[] }>()
  if (pending.length > 0) sections.set(recent, { age: 0, data: [...pending] })
  const now = Date.now()
  for (const item of others) {
    const age = timeDeltaInDays(now, item.timestamp)
    const title = age <= RECENT_DAYS ? recent : formatFeedSectionTitle(item.timestamp, translator)
    const section = sections.get(title) ?? { age, data: [] }
    section.data.push(item)
    sections.set(title, section)
  }
  return [...sections]
    .sort(([, a], [, b]) => a.age - b.age)
    .map(([title, { data }]) => ({ title, data }))
}
