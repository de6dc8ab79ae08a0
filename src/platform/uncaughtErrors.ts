import { waitAtMost } from 'src/utils/waiting'

/** In ms. */
const TIME_FOR_LAST_WORDS = 500

/**
 * Has every error that nothing caught handled first; the platform's own handling, which ends the app after a
 * fatal one, goes on after it.
 */
export function onUncaughtError(
  handler: (error: unknown, isFatal: boolean) => Promise<void> | void
): void {
  const previous = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    const handled = handler(error, isFatal ?? false)
    const goOn = () => previous(error, isFatal)
    if (handled) void waitAtMost(TIME_FOR_LAST_WORDS, handled).then(goOn, goOn)
    else goOn()
  })
}
