// How people write amounts: many keyboards have only one mark, and a pasted amount may come from anywhere.
// Neither may make more of it than was meant. So what can't be understood stays in the field as it was typed, and is
// no amount: a sign that was left out between two digits would make a larger number of them.

interface Separators {
  decimalSeparator: string
  groupSeparator: string
}

/** Arabic's mark before a fraction, which means nothing else anywhere. */
const DECIMAL = '\u066b'
const MARK = /^[.,\u066b]$/
/** These stand only between thousands. */
const SPACES = /[\s'\u2019\u066c]/g
/** Digits, or groups of them with the same mark between them. In India only the last has three digits. */
const WHOLE = /(\d*|[1-9]\d{0,2}([ .,])(?:\d{3}\2)*\d{3}|[1-9]\d?(?:,\d\d)+,\d{3})/.source
const WHOLE_AMOUNT = new RegExp(`^${WHOLE}$`)
const TOKENS = /^(\d*|[1-9]\d{0,2}(?: \d{3})+)(?:[.,](\d*))?$/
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
  text
    .trimStart()
    .replace(/\u060c/g, ',')
    .replace(/\u3002/g, '.')

/** Only who sees the whole text can tell what these are. */
const isPasted = (inserted: string) => inserted.length > 1 && /\D/.test(inserted)

/** A mark that is pressed twice counts once. */
const isDoubled = (before: string, inserted: string, after: string) =>
  MARK.test(inserted) && (MARK.test(before.slice(-1)) || MARK.test(after.slice(0, 1)))

/**
 * The amount of tokens in a field whose text has changed: digits and perhaps one decimal separator of this device.
 * A typed mark is a decimal one, since tokens may have many decimals. A text that is no amount, or could be two,
 * comes back as it is.
 *
 * @param shown what came back before the change; empty when all of it was replaced.
 */
export function readTypedAmount(text: string, shown: string, separators: Separators): string {
  const changed = withLatinMarks(text)
  const { before, inserted, after } = changeOf(changed, shown)
  if (isPasted(inserted)) return readPasted(changed, separators) ?? changed
  const { decimalSeparator } = separators
  const edited = before + inserted.replace(MARK, decimalSeparator) + after
  const [match, whole = '', fraction] = TOKENS.exec(edited.replace(SPACES, ' ')) ?? []
  if (match === undefined) return isDoubled(before, inserted, after) ? shown : changed
  const digits = whole.replace(/ /g, '')
  return fraction === undefined ? digits : `${digits || '0'}${decimalSeparator}${fraction}`
}

function readPasted(pasted: string, { decimalSeparator, groupSeparator }: Separators) {
  const text = pasted.trim().replace(SPACES, ' ').replace(DECIMAL, decimalSeparator)
  const [, whole = '', mark = '', fraction = ''] = /^(.*)([.,])(\d*)$/.exec(text) ?? []
  const isWhole = WHOLE_AMOUNT.test(text)
  // This is true also without any mark, when both are empty.
  if (whole.includes(mark)) return isWhole ? text.replace(/\D/g, '') : null
  if (isWhole && mark !== decimalSeparator) return mark === groupSeparator ? whole + fraction : null
  const digits = whole.replace(/\D/g, '') || '0'
  return WHOLE_AMOUNT.test(whole) ? digits + decimalSeparator + fraction : null
}

/**
 * What has been typed into a field of money, after its text has changed. Money has two decimals, so a third digit
 * proves that the mark before it separates thousands: until then the mark is kept as it was typed. `moneyDigits`
 * tells the amount.
 *
 * @param shown the field's text before the change, as this device writes amounts; empty when all of it was replaced.
 * @param typed what had been typed by then; left out when the wallet has worked out the amount.
 */
export function readTypedMoney(
  text: string,
  shown: string,
  separators: Separators,
  typed = asShown(shown, separators)
): string {
  const changed = withLatinMarks(text)
  const isBehind = changed.startsWith(typed) || typed.startsWith(changed)
  const { before, removed, inserted, after } = changeOf(changed, shown, isBehind)
  if (isPasted(inserted)) return changed.trimEnd()
  if (moneyDigits(typed) === null) return changed
  const edited =
    asShown(before, separators) + inserted.replace(MARK, DECIMAL) + asShown(after, separators)
  const readings = [edited]
  if (!after && inserted.length + removed.length === 1) {
    // At its end the keys themselves count, so that one taken back is as if it had never been typed.
    readings.unshift(inserted ? typed + inserted : typed.slice(0, -1))
  }
  const money = readings.find((reading) => moneyDigits(reading) !== null)
  // On behind thousands goes who sees them as they were typed. To others the fourth digit is a decimal, too.
  const [, mark = ' '] = /([.,])\d{3}$/.exec(typed) ?? []
  const goesOn = mark === ' ' || mark === separators.groupSeparator || money === readings[0]
  if (money !== undefined && goesOn) return money
  // A third decimal is not taken.
  const isIgnored = (goesOn && /^\d+$/.test(inserted)) || isDoubled(before, inserted, after)
  return isIgnored ? typed : readings[0]!.replaceAll(DECIMAL, separators.decimalSeparator)
}

/** An amount that this device has written can't be read in two ways. */
const asShown = (shown: string, { decimalSeparator, groupSeparator }: Separators) =>
  shown.split(groupSeparator).join('').replace(decimalSeparator, DECIMAL)

/**
 * The amount of what `readTypedMoney` gives, as digits and perhaps one decimal separator; null when it is none.
 */
export function moneyDigits(text: string, decimalSeparator = '.'): string | null {
  const [match, whole = '', , fraction] = MONEY.exec(text.replace(SPACES, ' ')) ?? []
  if (match === undefined) return null
  const digits = whole.replace(/\D/g, '')
  return fraction === undefined ? digits : `${digits || '0'}${decimalSeparator}${fraction}`
}
