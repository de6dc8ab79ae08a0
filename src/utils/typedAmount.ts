import type BigNumber from 'bignumber.js'
import { numberSeparators } from 'src/platform/deviceLocales'
import { parseInputAmount } from 'src/utils/text'

// What is typed is what is paid, by one rule for every field of money or tokens: a mark that is typed is the decimal
// one, whichever the keyboard has; a pasted text is read as this device writes numbers. What may mean two amounts,
// or none, stays in the field as it is, and is refused.
//
// The app keeps the digits of an amount, with at most one decimal separator of this device and no other mark.

export const asDigits = (amount: BigNumber, decimals?: number) =>
  amount.toFixed(decimals as number).replace('.', numberSeparators().decimalSeparator)

/** Not a number for a text that is refused. */
export const amountOf = (digits: string, { decimalSeparator } = numberSeparators()) =>
  parseInputAmount(digits, decimalSeparator)

export interface AmountFormat {
  decimalSeparator: string
  groupSeparator: string
  /** How many digits may follow the decimal separator. */
  decimals?: number
  /** The sign and the code of money. Its thousands are marked, those of tokens aren't. */
  currency?: string[]
}

export function showAmount(digits: string, format: AmountFormat) {
  if (!format.currency || amountOf(digits, format).isNaN()) return digits
  const [whole = ''] = digits.split(format.decimalSeparator)
  return whole.replace(/\B(?=(\d{3})+$)/g, format.groupSeparator) + digits.slice(whole.length)
}

const ungroup = (text: string, { groupSeparator }: AmountFormat) =>
  text.replaceAll(groupSeparator, '')

/** A field before the user changes its text. */
export interface Field {
  digits: string
  /** The text that they were read from. A slow phone may still show it. */
  typed?: string
  /** What is selected, or the caret. */
  selection?: { start: number; end: number }
}

/** The digits of a field after the user has changed its text. What one key can't have done was pasted. */
export const readAmount = (text: string, field: Field, format: AmountFormat): string =>
  readKey(text, field, format) ?? readPasted(text, format) ?? text

function readKey(text: string, field: Field, format: AmountFormat) {
  const { digits, typed, selection: { start, end } = { start: 0, end: 0 } } = field
  const shown = amountOf(digits, format).isNaN() ? '' : showAmount(digits, format)
  const kept = shown.slice(0, start) + shown.slice(end)
  let at = 0
  while (at < text.length && text[at] === kept[at]) at++
  const [before, after] = [kept.slice(0, at), kept.slice(at)]
  const key = text.slice(at, Math.max(at, text.length - after.length))
  // Digits alone mean the same when they are pasted.
  if (text === before + key + after && /^(.?|\d+)$/.test(key)) {
    return press(before, key, after, format)
  }
  if (text === before + after.slice(1)) {
    // Backspace behind a mark between thousands means the digit before it.
    const isPastMark = after[0] === format.groupSeparator
    return ungroup(isPastMark ? before.slice(0, -1) + after : text, format)
  }
  // Who types faster than the phone shows it types at the end.
  if (shown && start === end) {
    if (text.slice(0, -1) === typed) return press(digits, text.slice(-1), '', format)
    if (text === typed?.slice(0, -1)) return digits.slice(0, -1)
  }
  return undefined
}

function press(before: string, key: string, after: string, format: AmountFormat) {
  const { decimalSeparator, decimals = Number.POSITIVE_INFINITY } = format
  const [, fraction] = (before + after).split(decimalSeparator)
  const isMark = key === '.' || key === ','
  if (isMark && fraction === undefined) {
    // Marks of thousands behind it stay, and the text is refused.
    return (ungroup(before, format) || '0') + decimalSeparator + after
  }
  const room = before.includes(decimalSeparator) ? decimals - fraction!.length : key.length
  return ungroup(before + (isMark ? '' : key.slice(0, Math.max(0, room))) + after, format)
}

function readPasted(text: string, format: AmountFormat) {
  const { decimalSeparator, currency } = format
  const group = plainSigns(format.groupSeparator)
  const pasted = plainSigns(text).trim()
  const name = currency?.find((each) => pasted.startsWith(each) || pasted.endsWith(each)) ?? ''
  const number = pasted.replace(name, '').trim()
  // In India the groups before the last have two digits.
  const whole = `\\d*|[1-9]\\d{0,2}([${group}]\\d{2,3})*[${group}]\\d{3}`
  const isWritten = new RegExp(`^(${whole})([${decimalSeparator}]\\d*)?$`).test(number)
  // "1,234" may also mean a thousandth of that, unless it is money.
  const isUnclear = !name && /^\d+[.,]\d+$/.test(number) && !number.includes(decimalSeparator)
  if (!isWritten || isUnclear) return undefined
  return [...number.replaceAll(group, '')].reduce(
    (before, key) => press(before, key, '', format),
    ''
  )
}

/** There are several kinds of spaces and apostrophes. */
const plainSigns = (text: string) => text.replace(/\s/g, ' ').replaceAll('\u2019', "'")
