// One by one: the package's index would load all that it has.
import { differenceInYears } from 'date-fns/differenceInYears'
import { format } from 'date-fns/format'
import {
  formatDistanceToNow as distanceToNow,
  type FormatDistanceToNowOptions,
} from 'date-fns/formatDistanceToNow'
import type { i18n } from 'i18next'
import { currentDateLocale, translator } from 'src/i18n/translator'
import { ONE_DAY_IN_MILLIS, ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'

/**
 * Time stamps come in seconds from some services and in milliseconds from others: what lies more than
 * 40 years away when read as milliseconds is in seconds.
 */
export function millisecondsSinceEpoch(timestamp: number): number {
  return Math.abs(differenceInYears(timestamp, Date.now())) > 40 ? timestamp * 1000 : timestamp
}

const formatted = (timestamp: number, pattern: string, i18next: i18n) =>
  format(millisecondsSinceEpoch(timestamp), pattern, {
    locale: currentDateLocale(i18next.language),
  })

export const formatFeedTime = (timestamp: number, i18next: i18n) =>
  formatted(timestamp, 'h:mm a', i18next)

export const formatFeedDate = (timestamp: number, i18next: i18n) =>
  formatted(timestamp, 'MMM d', i18next)

export function formatFeedSectionTitle(timestamp: number, i18next: i18n): string {
  const year = new Date(millisecondsSinceEpoch(timestamp)).getFullYear()
  // The month as it stands alone: "MMMM" would be "of January" in Russian, Ukrainian and Polish.
  return formatted(timestamp, year === new Date().getFullYear() ? 'LLLL' : 'LLLL yyyy', i18next)
}

export const getDatetimeDisplayString = (timestamp: number, i18next: i18n) =>
  `${formatFeedDate(timestamp, i18next)} ${i18next.t('at')} ${formatFeedTime(timestamp, i18next)}`

export const formatDistanceToNow = (
  date: Date | number,
  i18next: i18n,
  options?: FormatDistanceToNowOptions
) => distanceToNow(date, { ...options, locale: currentDateLocale(i18next.language) })

interface DurationRecord {
  years?: number
  months?: number
  days?: number
}

/** Days count only when there are neither years nor months. */
export function formattedDuration({ years = 0, months = 0, days = 0 }: DurationRecord): string {
  const { t } = translator
  if (years && months) {
    return t('duration', {
      context: 'yearMonth',
      count: years,
      months: t('duration', { context: 'month', count: months }),
      count2: months, // a placeholder that texts corrected from outside may still have
    })
  }
  if (years) return t('duration', { context: 'year', count: years })
  if (months) return t('duration', { context: 'month', count: months })
  if (days) return t('duration', { context: 'day', count: days })
  return t('duration', { context: 'lessThanADay' })
}

const timeDelta = (a: number, b: number) => millisecondsSinceEpoch(a) - millisecondsSinceEpoch(b)

export const timeDeltaInDays = (a: number, b: number) => timeDelta(a, b) / ONE_DAY_IN_MILLIS
export const timeDeltaInHours = (a: number, b: number) => timeDelta(a, b) / ONE_HOUR_IN_MILLIS
export const timeDeltaInSeconds = (a: number, b: number) => timeDelta(a, b) / 1000
