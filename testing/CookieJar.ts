import { URL } from 'node:url'

/** What phones and browsers have and Node's fetch lacks. Cookies are kept apart by host name alone. */
export class CookieJar {
  private readonly hosts = new Map<string, Map<string, string>>()

  /** The cookies of an address: each name with its value. */
  at(url: string) {
    const { hostname } = new URL(url)
    if (!this.hosts.has(hostname)) this.hosts.set(hostname, new Map())
    return this.hosts.get(hostname)!
  }

  /** The header that a request to the address carries, if any. */
  headersFor(url: string): [string, string][] {
    const pairs = [...this.at(url)].map((pair) => pair.join('='))
    return pairs.length ? [['cookie', pairs.join('; ')]] : []
  }

  take(url: string, { headers }: Response) {
    for (const line of headers.getSetCookie()) {
      const [, name, value] = /^([^=]+)=([^;]*)/.exec(line) ?? []
      if (name) this.at(url).set(name, value!)
    }
  }
}
