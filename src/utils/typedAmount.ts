// How people write amounts: many keyboards have only one mark, and a pasted amount may come from anywhere.
// Neither may make more of it than was meant.

interface Separators {
  decimalSeparator: string
  groupSeparator: string
}

/** Arabic's mark before a fraction, which means nothing else anywhere. */
const DECIMAL = '\u066b'
const MARK = /^[.,\u066b]$/
/** These stand only between thousands. */
const SPACES = /[\s'\u2019\u066c]/g
/** Digits, or groups of them with the same mark between them. In India only the last has three. */
const WHOLE = /(\d*|[1-9]\d{0,2}([ .,])(?:\d{2,3}\2)*\d{3})/.source
const WHOLE_AMOUNT = new RegExp(`^${WHOLE}$`)
const MONEY = new RegExp(`^${WHOLE}(?:[.,${DECIMAL}](\\d{0,2}))?$`)

/**
 * What a key or the clipboard has done to the text that a field showed.
 * @param isBehind a slow phone may still show the mark that was typed, not the one that it was taken for.
 */
function changeOf(text: string, shown: string, isBehind = true) {
  const isOneKey = isBehind && Math.abs(text.length - shown.length) === 1
  const isSame = (a = '', b = '') => a === b || (isOneKey && MARK.test(a) && MARK.test(b))
  const shorter = Math.min(text.length, shown.length)
  let start = 0
  while (start < shorter && isSame(text[start], shown[start])) start++
  let end = 0
  while (end < shorter - start && isSame(text.at(-1 - end), shown.at(-1 - end))) end++
  return {
    before: shown.slice(0, start),
    removed: shown.slice(start, shown.length - end),
    inserted: text.slice(start, text.length - end),
    after: shown.slice(shown.length - end),
  }
}

/** Keyboards for Arabic and Chinese have these in the places of a comma and a point. */
const withLatinMarks = (text: string) =>
  text.replace(/[\u060c\uff0c]/g, ',').replace(/[\u3002\uff0e]/g, '.')

/**
 * The amount of tokens in a field whose text has changed, as digits and perhaps one decimal separator of this
 * device. A typed mark is a decimal one, since tokens may have many decimals. Null is for what is no amount,
 * and for what can be read in two ways.
 *
 * @param shown the field's text before the change, as this device writes amounts.
 */
export function readTypedAmount(
  text: string,
  shown: string,
  separators: Separators
): string | null {
  const { decimalSeparator, groupSeparator } = separators
  const typed = withLatinMarks(text)
  const { before, inserted, after } = changeOf(typed, shown)
  const isPasted = /\D/.test(inserted) && !MARK.test(inserted)
  const ungrouped = (part: string) => part.split(groupSeparator).join('')
  const key = MARK.test(inserted) ? decimalSeparator : inserted
  const digits = isPasted
    ? readPasted(typed, separators)
    : ungrouped(before) + key + ungrouped(after)
  const [whole = '', fraction = '', ...more] = digits?.split(decimalSeparator) ?? []
  return /^\d*$/.test(whole + fraction) && !more.length ? digits : null
}

function readPasted(pasted: string, { decimalSeparator, groupSeparator }: Separators) {
  const text = pasted.trim().replace(SPACES, ' ').replace(DECIMAL, decimalSeparator)
  const [, whole = '', mark = '', fraction = ''] = /^(.*)([.,])(.*)$/.exec(text) ?? []
  const isWhole = WHOLE_AMOUNT.test(text)
  // This is true also without any mark, when both are empty.
  if (whole.includes(mark)) return isWhole ? text.replace(/\D/g, '') : null
  if (isWhole && mark !== decimalSeparator) return mark === groupSeparator ? whole + fraction : null
  return WHOLE_AMOUNT.test(whole) ? whole.replace(/\D/g, '') + decimalSeparator + fraction : null
}

/**
 * What has been typed into a field of money, after its text has changed. Money has two decimals, so a third digit
 * proves that the mark before it separates thousands: until then the mark is kept as it was typed. Null is for
 * what is no money. `moneyDigits` tells the amount.
 *
 * @param shown the field's text before the change, as this device writes amounts.
 * @param typed what had been typed by then; left out when the wallet has worked out the amount.
 */
export function readTypedMoney(
  text: string,
  shown: string,
  separators: Separators,
  typed = asShown(shown, separators)
): string | null {
  const changed = withLatinMarks(text)
  const isBehind = changed.startsWith(typed) || typed.startsWith(changed)
  const { before, removed, inserted, after } = changeOf(changed, shown, isBehind)
  const edited =
    asShown(before, separators) +
    (MARK.test(inserted) ? DECIMAL : inserted) +
    asShown(after, separators)
  if (inserted.length > 1 && /\D/.test(inserted)) {
    return readMoney(changed.trim().replace(SPACES, ' '), DECIMAL)
  }
  const readings = [edited]
  if (!after && inserted.length + removed.length === 1) {
    // At its end the keys themselves count, so that one taken back is as if it had never been typed.
    readings.unshift(inserted ? typed + inserted : typed.slice(0, -1))
  }
  return readings.find((reading) => MONEY.test(reading)) ?? null
}

/** An amount that this device has written can't be read in two ways. */
const asShown = (shown: string, { decimalSeparator, groupSeparator }: Separators) =>
  shown.split(groupSeparator).join('').replace(decimalSeparator, DECIMAL)

/** The amount of what `readTypedMoney` gives, as digits and perhaps one decimal separator. */
export const moneyDigits = (typed: string, decimalSeparator: string) =>
  readMoney(typed, decimalSeparator) ?? ''

function readMoney(text: string, decimalSeparator: string): string | null {
  const [match, whole = '', , fraction] = MONEY.exec(text) ?? []
  if (match === undefined) return null
  const digits = whole.replace(/\D/g, '')
  return fraction === undefined ? digits : `${digits || '0'}${decimalSeparator}${fraction}`
}
