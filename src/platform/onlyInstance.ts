/**
 * Starts the app. A phone runs it once.
 * @param readNotice gives what is said instead while it runs elsewhere
 */
export const whenOnlyInstance = (start: () => void, _readNotice: () => Promise<string>): void =>
  start()
