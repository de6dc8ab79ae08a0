/**
 * - "status": the service answered with a status outside 200 to 299.
 * - "badReply": it reported success, with a body that isn't what was asked for.
 * - "timeout", "network": no whole answer came. The service may have acted all the same.
 * - "cancelled": the caller no longer wanted the answer.
 */
type ApiErrorKind = 'status' | 'badReply' | 'timeout' | 'network' | 'cancelled'

export interface Answer {
  status: number
  statusText: string
  body: string
}

/** A failed request. Its own message holds no query, header or body: those may be secret. */
export class ApiError extends Error {
  override readonly name = 'ApiError'
  /** Of an answer outside 200 to 299; otherwise absent. */
  readonly status?: number
  /** The text of such an answer; otherwise empty. */
  readonly body: string

  constructor(
    readonly kind: ApiErrorKind,
    message: string,
    answer?: Answer
  ) {
    super(message)
    this.status = answer?.status
    this.body = answer?.body ?? ''
  }
}

/** Whether the service answered with this status, for the failures that a caller tells apart. */
export const hasStatus = (error: unknown, status: number): error is ApiError =>
  error instanceof ApiError && error.status === status

/** Statuses that are about the session or the service, and say nothing of what was asked. */
const NO_VERDICTS = [401, 408, 429]

/** Whether the status is the service's refusal of this very request. */
export const isVerdict = (status = 0) =>
  status >= 400 && status < 500 && !NO_VERDICTS.includes(status)

/** Whether the service refused with a body that contains this text. */
export const refusedWith = (error: unknown, text: string): error is ApiError =>
  error instanceof ApiError && error.body.includes(text)
