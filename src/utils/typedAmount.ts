interface Separators {
  decimalSeparator: string
  groupSeparator: string
}

/** Each stands before the fraction in some countries, and between thousands in others. */
const MARKS = /[.,]/g
/** These stand only between thousands. */
const SPACES = /[\s'\u2019]/g

/**
 * The amount in a field whose text has changed, as digits and perhaps one decimal separator of this
 * device. Many keyboards have only the other mark, and a pasted amount may come from anywhere: neither
 * may change its size. So null is for what is no amount, and for what can be read in two ways.
 *
 * @param previous the field's text before the change, as this device writes amounts.
 */
export function readTypedAmount(
  text: string,
  previous: string,
  separators: Separators
): string | null {
  const { decimalSeparator, groupSeparator } = separators
  const ungrouped = (shown: string) => shown.split(groupSeparator).join('')
  // A slow phone may still show the mark that was typed, not the one that it was taken for.
  const isTypedAtEnd = text.slice(0, -1).replace(MARKS, '.') === previous.replace(MARKS, '.')

  let digits: string | null
  if (isTypedAtEnd) {
    digits = ungrouped(previous) + text.slice(-1).replace(MARKS, decimalSeparator)
  } else if (/\D/.test(insertedPart(text, previous))) {
    digits = readPasted(text.trim().replace(SPACES, ' '), separators)
  } else {
    digits = ungrouped(text)
  }
  const [whole = '', fraction = '', ...more] = digits?.split(decimalSeparator) ?? []
  return /^\d*$/.test(whole + fraction) && !more.length ? digits : null
}

/** What the change has put between the beginning and the end that stayed. */
function insertedPart(text: string, previous: string): string {
  const shorter = Math.min(text.length, previous.length)
  let start = 0
  while (start < shorter && text[start] === previous[start]) start++
  let end = 0
  while (end < shorter - start && text.at(-1 - end) === previous.at(-1 - end)) end++
  return text.slice(start, text.length - end)
}

/** Digits, or groups of them with the same mark between them. In India only the last has three. */
const WHOLE = /^(\d*|[1-9]\d{0,2}([ .,])(\d{2,3}\2)*\d{3})$/

function readPasted(text: string, { decimalSeparator, groupSeparator }: Separators) {
  const [, whole = '', mark = '', fraction = ''] = /^(.*)([.,])(.*)$/.exec(text) ?? []
  const isWhole = WHOLE.test(text)
  // This is true also without any mark, when both are empty.
  if (whole.includes(mark)) return isWhole ? text.replace(/\D/g, '') : null
  if (isWhole && mark !== decimalSeparator) return mark === groupSeparator ? whole + fraction : null
  return WHOLE.test(whole) ? whole.replace(/\D/g, '') + decimalSeparator + fraction : null
}
