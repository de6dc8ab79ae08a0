/** Anything can be thrown; this makes an error of it. */
export function ensureError(value: unknown): Error {
  if (value instanceof Error) {
    return value
  }
  let text = '[Unable to stringify the thrown value]'
  try {
    text = JSON.stringify(value)
  } catch {}
  return new Error(`Non 'Error' value thrown. Stringified value: ${text}`)
}
