/** Has every error that nothing caught handled first; the platform's own handling goes on after it. */
export function onUncaughtError(handler: (error: unknown, isFatal: boolean) => void): void {
  const previous = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    handler(error, isFatal ?? false)
    previous(error, isFatal)
  })
}
