import type BigNumber from 'bignumber.js'
import { numberSeparators } from 'src/platform/deviceLocales'
import { parseInputAmount } from 'src/utils/text'

// What is typed is what is paid, by one rule for every field of money or tokens: a mark that is typed is the decimal
// one, whichever the keyboard has; a pasted text is read as this device writes numbers. What may mean two amounts,
// or none, stays in the field as it is, and is refused.
//
// The app keeps such an amount as digits with at most one decimal separator of this device.

export const asDigits = (amount: BigNumber, decimals?: number) =>
  amount.toFixed(decimals as number).replace('.', numberSeparators().decimalSeparator)

/** Not a number for a text that is refused. */
export const amountOf = (digits: string) =>
  parseInputAmount(digits, numberSeparators().decimalSeparator)

export interface AmountFormat {
  decimalSeparator: string
  groupSeparator: string
  /** How many digits may follow the decimal separator. */
  decimals?: number
  /** The sign and the code of money. Its thousands are marked, those of tokens aren't. */
  currency?: string[]
}

/** The text of a field with Arabic's marks, of which each means one thing. A comma may mean two. */
type Marked = string
const DECIMAL = '\u066b'
const GROUP = '\u066c'
const isAmount = (text: Marked) => /^[\d\u066c]*\u066b?\d*$/.test(text)

export function markAmount(digits: string, { decimalSeparator, currency }: AmountFormat): Marked {
  const marked = digits.replace(decimalSeparator, DECIMAL)
  if (!currency || !isAmount(marked)) return marked
  return marked.replace(/^\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, GROUP))
}

export const showAmount = (text: Marked, { decimalSeparator, groupSeparator }: AmountFormat) =>
  text.replaceAll(GROUP, groupSeparator).replaceAll(DECIMAL, decimalSeparator)

export const digitsOf = (text: Marked, { decimalSeparator }: AmountFormat) =>
  (isAmount(text) ? text.replaceAll(GROUP, '') : text).replace(DECIMAL, decimalSeparator)

/** A field before the user has changed its text. */
export interface ChangedField {
  shown: Marked
  /** What came of the change before that: a slow phone may still show the text of that moment. */
  lastRead?: Marked
  /** The caret, or what was selected. */
  selection?: { start: number; end: number }
}

/** What a field holds after the user has changed its text. */
export function readAmount(text: string, before: ChangedField, format: AmountFormat): Marked {
  const changed = showAmount(text, format)
  const { shown, lastRead = shown, selection } = before
  const changes = [changeOf(changed, shown, selection)]
  if (!selection || selection.start === selection.end) {
    changes.push(changeOf(changed, shown), changeOf(changed, lastRead))
  }
  const typed = changes.find(({ inserted }) => /^(\d*|.)$/.test(inserted))
  return typed ? edit(typed, format) : (readPasted(changed, format) ?? changed)
}

/** Two marks count as the same: a slow phone may still show the one that was typed. */
const isSame = (a = '', b = '') => a === b || (isMark(a) && isMark(b))
const isMark = (sign: string) => /[.,\s'\u2019\u060c\u066b\u066c\u3002]/.test(sign)

/** Only at the caret, or where something was selected, can the text have changed. */
function changeOf(
  text: string,
  previous: Marked,
  { start, end } = { start: previous.length, end: 0 }
) {
  const shorter = Math.min(text.length, previous.length)
  const most = Math.min(shorter, previous.length - end)
  let tail = 0
  while (tail < most && isSame(text.at(-1 - tail), previous.at(-1 - tail))) tail++
  let head = 0
  while (head < Math.min(shorter - tail, start) && isSame(text[head], previous[head])) head++
  const inserted = text.slice(head, text.length - tail)
  const removed = previous.slice(head, previous.length - tail)
  // Backspace behind a mark between thousands means the digit before it.
  const isPastMark = removed === GROUP && !inserted && start !== head
  return {
    before: previous.slice(0, isPastMark ? head - 1 : head),
    inserted,
    after: previous.slice(previous.length - tail),
  }
}

function edit({ before, inserted, after }: ReturnType<typeof changeOf>, format: AmountFormat) {
  const [, fraction] = (before + after).split(DECIMAL)
  if (/[.,\u060c\u3002]/.test(inserted)) {
    return fraction === undefined ? (before || '0') + DECIMAL + after : before + after
  }
  const { decimals = Number.POSITIVE_INFINITY } = format
  const room = before.includes(DECIMAL) ? Math.max(0, decimals - fraction!.length) : undefined
  return before + inserted.slice(0, room) + after
}

function readPasted(text: string, format: AmountFormat): Marked | undefined {
  const { decimalSeparator, groupSeparator, decimals, currency } = format
  const pasted = text.trim()
  const name = currency?.find((each) => pasted.startsWith(each) || pasted.endsWith(each))
  const number = pasted.replace(name ?? '', '').trim()
  const marked = plain(number)
    .replaceAll(plain(groupSeparator), GROUP)
    .replace(decimalSeparator, DECIMAL)
  const [match, whole, fraction] = WRITTEN.exec(marked) ?? []
  // "1,234" may also mean a thousandth of that, unless it is money.
  const isUnclear = !name && fraction === undefined && /^\d+[.,]\d+$/.test(number)
  if (match === undefined || isUnclear) return undefined
  return fraction === undefined ? whole : (whole || '0') + DECIMAL + fraction.slice(0, decimals)
}

/** In India the groups before the last have two digits. */
const WRITTEN = /^(\d*|[1-9]\d{0,2}(?:\u066c\d{2,3})*\u066c\d{3})(?:\u066b(\d*))?$/
/** There are several kinds of spaces and apostrophes. */
const plain = (text: string) => text.replace(/\s/g, ' ').replaceAll('\u2019', "'")
