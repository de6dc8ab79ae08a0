// The real one, also for a test that has stopped its clock.
import { performance } from 'node:perf_hooks'

/** ms that a test waits for what doesn't come (`jest.config.js`). */
export const PATIENCE = Number(process.env.PATIENCE)

const idleTime = () => performance.eventLoopUtilization().idle

/**
 * Tells how many ms this process has had nothing to do since the call. Much of the app's code loads when it
 * is first needed and is compiled only then, which takes a first run longer than anything that it waits for.
 */
export function startIdleClock() {
  const start = idleTime()
  return () => idleTime() - start
}
