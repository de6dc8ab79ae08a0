import { runningTime } from 'src/platform/runningTime'

/** Starts to measure, and gives the function that tells the ms since then. Nobody can stretch that time. */
export function startStopwatch(): () => number {
  const start = runningTime()
  return () => runningTime() - start
}
