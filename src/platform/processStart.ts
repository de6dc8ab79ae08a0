interface StartupTiming {
  startTime?: number
  initializeRuntimeStart?: number
}

const { startTime, initializeRuntimeStart } =
  (performance as { rnStartupTiming?: StartupTiming }).rnStartupTiming ?? {}

/** When the app's process started, in ms since the epoch, as exactly as the phone tells. */
export const processStartedAt =
  Date.now() - performance.now() + (startTime || initializeRuntimeStart || performance.now())
