test('a computer that has slept stretches no time by a clock that is set back', async () => {
  jest.useFakeTimers({ doNotFake: ['performance'] }) // which stands still while it sleeps
  const { startStopwatch } = await import('src/utils/stopwatch')
  const age = startStopwatch()
  const begin = Date.now()
  const hour = 3_600_000
  jest.setSystemTime(begin + hour)
  jest.advanceTimersByTime(1000)
  jest.setSystemTime(begin)
  expect(age()).toBeGreaterThanOrEqual(hour)
})
