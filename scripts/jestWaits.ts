import { performance } from 'node:perf_hooks'
import { configure, getConfig } from '@testing-library/dom'
import { PATIENCE, startIdleClock } from 'testing/patience'

configure({ asyncUtilTimeout: PATIENCE })

// By now the test file has loaded the React library, which brings a wrapper of its own.
beforeAll(() => {
  const { asyncWrapper } = getConfig()
  configure({
    /** Waits again when the time is up but the process was busy for a good part of it. */
    async asyncWrapper(wait) {
      const start = performance.now()
      const idleTime = startIdleClock()
      while (true) {
        try {
          return await asyncWrapper(wait)
        } catch (error) {
          const wasBusy = performance.now() - start >= PATIENCE && idleTime() < PATIENCE * 0.7
          if (!wasBusy) throw error
        }
      }
    },
  })
})
