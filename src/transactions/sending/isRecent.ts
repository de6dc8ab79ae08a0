/** ms. Signed bytes are sent again for so long: later nobody expects the payment, and its quote is old. */
export const RESEND_PERIOD = 10 * 60_000

/** A time far ahead isn't recent either: the clock has been set back since it was taken. */
export const isRecent = (time: number) => Math.abs(Date.now() - time) < RESEND_PERIOD
