const CHECK_INTERVAL_MS = 1000

let passed = 0
let clock = Date.now()
let pageTime = performance.now()

/**
 * The ms since the app's start. In some browsers the page's own time leaves out the computer's sleep, so the
 * device's clock counts, too. It is read all the time, for whoever wakes the computer may set it back.
 */
export function runningTime() {
  const sinceClock = Date.now() - clock
  const sincePageTime = performance.now() - pageTime
  clock += sinceClock
  pageTime += sincePageTime
  passed += Math.max(sinceClock, sincePageTime)
  return passed
}

setInterval(runningTime, CHECK_INTERVAL_MS)
