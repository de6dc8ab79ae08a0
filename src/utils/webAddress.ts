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

/** Whether a host is part of a site, as "app.a.com" is of "a.com". What lies above a site may be a stranger's. */
export function isPartOfSite(host: string, site: string) {
  const bare = site.replace(/^www\.(?=.*\.)/, '')
  return host === bare || (bare.includes('.') && host.endsWith(`.${bare}`))
}
