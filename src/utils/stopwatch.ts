import { runningTime } from 'src/platform/runningTime'

/**
 * Starts to measure, and gives the function that tells the ms since then. The device's clock alone could be
 * set back to stretch the time; a browser's running time alone may leave out the computer's sleep.
 */
export function startStopwatch(): () => number {
  const clock = Date.now()
  const start = runningTime()
  return () => Math.max(Date.now() - clock, runningTime() - start)
}
