import type { IncomingMessage } from 'node:http'

/** The address that a request asks for, without its host. Anybody may send "//" or worse, and this never fails. */
export function requestedUrl({ url = '/' }: IncomingMessage): URL {
  const address = new URL('http://localhost')
  const [pathname, ...query] = url.split('?')
  address.pathname = pathname!
  address.search = query.join('?')
  return address
}

/** Like `decodeURIComponent`, but a stray "%" stands for itself. */
export function decoded(part: string): string {
  try {
    return decodeURIComponent(part)
  } catch {
    return part
  }
}
