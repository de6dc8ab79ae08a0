import { DEEP_LINK_URL_SCHEME, WALLETCONNECT_UNIVERSAL_LINK } from 'src/config'

export interface Link {
  url: string
  isSecureOrigin: boolean
  pathname: string
  /** Without the "?"; null when the link has none. */
  query: string | null
  /** What stands between the slashes of the path. */
  pieces: string[]
}

/** The host doesn't count: the same paths come under the app's scheme and its domain. */
export function parseLink(url: string, isSecureOrigin = false): Link {
  const [, pathname = '', query = null] =
    /^[^:/?#]+:(?:\/\/)?[^/?#]*([^?#]*)(?:\?([^#]*))?/.exec(url) ?? []
  return { url, isSecureOrigin, pathname, query, pieces: pathname.split('/').slice(1) }
}

/** Such a link could open any screen, so it is followed only from a source that we trust. */
export const needsSecureOrigin = ({ pathname }: Link) => pathname === '/openScreen'

/** Such a link holds the key to the money that it gives. */
export const isClaimLink = ({ pieces }: Link) => pieces[0] === 'jumpstart'

/** Such a link holds the key to a session. */
export const isWalletConnectLink = (url: string) =>
  /^wc(:|%3a)/i.test(url) ||
  [`${DEEP_LINK_URL_SCHEME}://wallet/wc?uri=`, WALLETCONNECT_UNIVERSAL_LINK].some(
    (start) => start && url.startsWith(start)
  )

/** The link that a long dynamic link carries. */
export const carriedLink = (url: string) =>
  new URLSearchParams(parseLink(url).query ?? '').get('link')

function toValue(text: string) {
  if (text === 'true' || text === 'false') return text === 'true'
  return /^-?\d+(\.\d+)?$/.test(text) ? Number(text) : text
}

export function convertQueryToScreenParams(query: string): Record<string, unknown> {
  const pairs = [...new URLSearchParams(decodeURIComponent(query))]
  return Object.fromEntries(pairs.map(([key, text]) => [key, toValue(text)]))
}
