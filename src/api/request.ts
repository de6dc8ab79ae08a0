import { type Answer, ApiError } from 'src/api/ApiError'
import { checked, type Schema } from 'src/api/checked'
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import { ensureError } from 'src/utils/ensureError'

type QueryValue = string | number | boolean | null | undefined
/** A list repeats its key for each entry; null and undefined send no key. */
export type Query = Record<string, QueryValue | readonly QueryValue[]>

export interface RequestOptions {
  /** Without one: POST when there is a body, else GET. */
  method?: 'GET' | 'POST' | 'DELETE'
  query?: Query
  /** A body that is sent as JSON. */
  json?: unknown
  /** A body that is sent as it is. */
  body?: string
  headers?: Record<string, string>
  /** "include" for a service that keeps its session in a cookie. */
  credentials?: RequestCredentials
  /** In ms, until the last byte of the answer. */
  timeout?: number
  signal?: AbortSignal
  /** The error's message for a status outside 200 to 299. */
  failure?: (answer: Answer) => string
}

/** A schema, or a function that checks the parsed reply itself and throws when it is bad. */
type Check<Reply> = Schema<Reply> | ((json: unknown, status: number) => Reply)

/** In characters. The list of all tokens has a few million; more would only freeze the app. */
const LONGEST_REPLY = 16_000_000
/** In characters. A refusal may be a gateway's whole page. */
const LONGEST_REFUSAL = 10_000

/** No service sends one. A hotel's network does, or a gateway that is out of order, and both say 200. */
const WEB_PAGE = /^\s*<(!doctype|html)/i

/**
 * Asks a service. With a `reply` schema it gives the checked JSON reply; without one only the status
 * counts, and that it is no web page. It fails with an `ApiError`, and never tries again by itself.
 */
export function request<Reply>(
  url: string,
  options: RequestOptions & { reply: Check<Reply> }
): Promise<Reply>
export function request(url: string, options?: RequestOptions): Promise<void>
export async function request(
  url: string,
  { reply, ...options }: RequestOptions & { reply?: Check<unknown> } = {}
) {
  const answer = await exchange(url, options)
  if (answer.status < 200 || answer.status > 299) {
    const refusal = { ...answer, body: answer.body.slice(0, LONGEST_REFUSAL) }
    const message = options.failure?.(refusal) ?? `${endpoint(url)} answered ${answer.status}`
    throw new ApiError('status', message, refusal)
  }
  if (!reply) {
    if (WEB_PAGE.test(answer.body)) {
      throw new ApiError('badReply', `Invalid reply of ${endpoint(url)}: a web page`)
    }
    return undefined
  }
  if (answer.body.length > LONGEST_REPLY) {
    throw new ApiError('badReply', `Invalid reply of ${endpoint(url)}: too long`)
  }
  const json = parseJson(answer.body, url)
  return typeof reply === 'function'
    ? reply(json, answer.status)
    : checked(reply, json, `reply of ${endpoint(url)}`)
}

export function withQuery(url: string, query: Query = {}): string {
  const parameters = new URLSearchParams()
  for (const [key, values] of Object.entries(query)) {
    for (const value of [values].flat()) {
      if (value !== undefined && value !== null) parameters.append(key, String(value))
    }
  }
  // A blank comes out as "+", which not every server reads as one.
  const text = parameters.toString().replaceAll('+', '%20')
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}

const endpoint = (url: string) => url.replace(/[?#].*/s, '')

function parseJson(text: string, url: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    // The parser's own error quotes the text.
    throw new ApiError('badReply', `Invalid reply of ${endpoint(url)}: not JSON`)
  }
}

/** The whole answer, unless the time runs out or the caller gives up first. */
function exchange(url: string, options: RequestOptions): Promise<Answer> {
  const { timeout = FETCH_TIMEOUT_DURATION, signal } = options
  return new Promise((resolve, reject) => {
    const controller = new AbortController()
    const finish = () => {
      clearTimeout(timer)
      signal?.removeEventListener('abort', cancel)
    }
    // Fails by itself: not every host's fetch notices an abort while it reads the body.
    const fail = (kind: ApiError['kind'], reason: string) => {
      finish()
      reject(new ApiError(kind, `No answer from ${endpoint(url)}: ${reason}`))
      controller.abort()
    }
    const cancel = () => fail('cancelled', 'cancelled')
    const timer = setTimeout(() => fail('timeout', `timed out after ${timeout} ms`), timeout)
    if (signal?.aborted) return cancel()
    signal?.addEventListener('abort', cancel)

    send(url, options, controller.signal).then(
      (answer) => {
        finish()
        resolve(answer)
      },
      (error) => fail('network', ensureError(error).message.replace(/\?\S+/g, ''))
    )
  })
}

async function send(url: string, options: RequestOptions, signal: AbortSignal): Promise<Answer> {
  const { json, query, headers, credentials } = options
  const body = json === undefined ? options.body : JSON.stringify(json)
  const allHeaders = new Headers(
    json === undefined ? {} : { 'Content-Type': 'application/json', Accept: 'application/json' }
  )
  for (const [name, value] of Object.entries(headers ?? {})) allHeaders.set(name, value)

  const response = await fetch(withQuery(url, query), {
    method: options.method ?? (body === undefined ? 'GET' : 'POST'),
    headers: allHeaders,
    body,
    credentials,
    signal,
  })
  return { status: response.status, statusText: response.statusText, body: await response.text() }
}
