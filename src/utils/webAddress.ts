/** The parts of an absolute address; nothing for any other text. */
export function parseUrl(text: string): URL | undefined {
  try {
    return new URL(text)
  } catch {
    return undefined
  }
}

/** Whether the text is an http or https address, and nothing that a browser would read as another. */
export const isWebAddress = (text: string): boolean =>
  /^https?:\/\//i.test(text) && !!parseUrl(text)?.hostname

/** @param allowed each a whole origin, or a scheme followed by "://*" */
export const isAllowedOrigin = (url: string, allowed: readonly string[]): boolean =>
  allowed.some((origin) =>
    origin.endsWith('*')
      ? url.toLowerCase().startsWith(origin.slice(0, -1).toLowerCase())
      : isWebAddress(url) && parseUrl(url)?.origin === origin
  )
