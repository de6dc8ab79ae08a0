/** A list of up to so many items needs no word on where it ends. */
export const SHORT_LIST = 10
