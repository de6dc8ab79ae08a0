/** Has an element get all that is typed, until the returned function is called. Only a browser's pages compete for that. */
export const takeKeys = (_element: unknown): (() => void) | undefined => undefined
