/** Starts the app. A phone runs it once. */
export const whenOnlyInstance = (start: () => void): void => start()
