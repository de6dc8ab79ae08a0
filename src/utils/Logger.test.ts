/*
 * Drives the error path of fresh loggers, with mocks in place of the reporter and of
 * console.error. One table varies the connection and the texts, and counts what is written and
 * what is reported. The other passes a sanitized error through and compares the text that reaches
 * both outputs.
 */
import { setErrorReporter } from 'src/utils/errorReporter'
import { LoggerClass } from 'src/utils/Logger'

const captureException = jest.fn()
const captureMessage = jest.fn()
const written = jest.spyOn(console, 'error').mockImplementation(() => {})

beforeAll(() => setErrorReporter({ captureException, captureMessage }))
// Clearing forgets the calls but keeps the implementations, so console.error stays silent and the
// counts start at zero for each case.
beforeEach(() => jest.clearAllMocks())

test.each([
  { isOnline: false, message: 'Failed', error: 'Network request FAILED', isReported: false },
  { isOnline: true, message: 'Failed', error: 'Network request failed', isReported: true },
  { isOnline: false, message: 'Failed', error: 'Failed to fetch (a.example)', isReported: false },
  { isOnline: false, message: 'Failed', error: 'No answer from a.example', isReported: false },
  { isOnline: false, message: 'The Network Connection Was Lost', error: '', isReported: false },
  { isOnline: false, message: 'Failed', error: 'no such token', isReported: true },
])('errors are always written, and reported unless the network is to blame: %j', (each) => {
  const logger = new LoggerClass()
  logger.setIsNetworkConnected(each.isOnline)
  // An empty text stays falsy, so the logger would report by captureMessage instead of
  // captureException; hence the sum of both below.
  logger.error('tag', each.message, each.error && new Error(each.error))
  expect(written).toHaveBeenCalledTimes(1)
  expect(captureException.mock.calls.length + captureMessage.mock.calls.length).toBe(
    each.isReported ? 1 : 0
  )
})

test.each([
  {
    error: 'The Keychain item is gone',
    purged: undefined,
    text: 'Error message hidden for privacy',
  },
  {
    error: 'call to A+b(c) failed: a+B(C)',
    purged: 'A+b(c)',
    text: 'call to <purged> failed: <purged>',
  },
])('secrets reach neither the log nor the report: $error', ({ error, purged, text }) => {
  const thrown = new Error(error)
  // Otherwise getErrorMessage would append the start of the stack, and the purged text couldn't
  // equal the expected one.
  thrown.stack = ''
  new LoggerClass().error('tag', 'Failed', thrown, true, purged)
  expect(captureException.mock.calls[0][0].message).toBe(text)
  expect(written.mock.calls[0]![0]).toContain(text)
  expect(written.mock.calls[0]![0]).not.toContain('A+b')
})
