import type { Breadcrumb, Event, Span, User } from '@sentry/core'
import type { ErrorReporter } from 'src/utils/errorReporter'
import { redactUrls } from 'src/utils/redactUrl'

export interface StartOptions {
  /** The project's address at the service. */
  dsn: string
  environment: string
  /** The share of performance traces that is sent. */
  tracesSampleRate: number
  /** Requests to these hosts tell which trace they belong to. */
  tracedHosts: string[]
}

/** The navigation container's handle, as far as traces of screen changes need it. */
export interface NavigationContainer {
  addListener: (event: 'state', listener: () => void) => unknown
  getCurrentRoute: () => { name: string } | undefined
}

/** What the phones' client and the browsers' client have in common. */
export interface Sdk extends ErrorReporter {
  setUser: (user: User) => void
  addBreadcrumb: (breadcrumb: Breadcrumb) => void
  startInactiveSpan: (options: {
    name: string
    op: string
    startTime: number
    forceTransaction: boolean
  }) => Span
  registerNavigationContainer: (container: NavigationContainer) => void
}

/** What follows the path of an address, also of one without its host. */
const query = /((?:\w:\/|^|[\s"'(])\/[^\s"'<>?#]*)[?#][^\s"<>]*/g
/** The clients repeat the query under these names. */
const queryFields = /\b(query(_string)?|fragment)$/

/**
 * The browsers' client tells what was pressed by what it is called for screen readers: a name, an amount, or the
 * words of a recovery phrase.
 */
const label = /\[(aria-label|title|alt)=".*?("\](?=$|\[| > )|$)/gs

/** Requests name phone numbers, addresses and tokens in their queries: the way to an error needs none. */
const withoutPrivateParts = <Data>(data: Data): Data =>
  JSON.parse(JSON.stringify(redactUrls(data)), (name, value) => {
    if (queryFields.test(name)) return undefined
    return typeof value === 'string' ? value.replace(label, '').replace(query, '$1') : value
  })

/** What the client keeps beside a report is no plain data and isn't sent. */
const withoutSecrets = <Report extends Event>({ sdkProcessingMetadata, ...report }: Report) =>
  ({ ...withoutPrivateParts(report), sdkProcessingMetadata }) as Report

/** Settings of both clients that keep secrets on the device. */
export const privacy = {
  beforeSend: withoutSecrets,
  beforeSendTransaction: withoutSecrets,
  beforeSendSpan: withoutPrivateParts,
  /** The clients note the addresses of pages and requests, and what is written to the log. */
  beforeBreadcrumb: (breadcrumb: Breadcrumb): Breadcrumb | null =>
    breadcrumb.category === 'console' ? null : withoutPrivateParts(breadcrumb),
}
