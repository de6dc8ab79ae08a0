/**
 * What has been typed into a field that shows phone numbers in another form than they were typed, once its text has
 * changed from `shown` to `text`. The beginning of a number can be a whole one: whoever types on at its end goes on
 * with what they typed.
 */
export function typedSoFar(typed: string, shown: string, text: string): string {
  if (typed === shown) return text
  if (text.startsWith(shown)) return typed + text.slice(shown.length)
  return text === shown.slice(0, -1) ? typed.replace(/\d\D*$/, '') : text
}
