/** In ms. So long signed bytes are sent again. Later the user no longer expects it, and their quote is old. */
export const RESEND_PERIOD = 10 * 60_000

/** A time far ahead was taken from a clock that has been set back since. */
export const isRecent = (time: number, now = Date.now()) => Math.abs(now - time) < RESEND_PERIOD
