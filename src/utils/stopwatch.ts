/**
 * Starts to measure, and gives the function that tells the ms since then. The phone's clock alone could be
 * set back to stretch the time; the app's own running time alone leaves out the phone's sleep.
 */
export function startStopwatch(): () => number {
  const clock = Date.now()
  const runningTime = performance.now()
  return () => Math.max(Date.now() - clock, performance.now() - runningTime)
}
