import { waitFor } from '@testing-library/react'
import { runSaga } from 'redux-saga'
import { startVendors } from 'services/vendors/startVendors'
import { splashScreen } from 'src/platform/splashScreen'
import { pause } from 'src/utils/waiting'

let vendors: Awaited<ReturnType<typeof startVendors>>
let app: typeof import('src/sentry/Sentry') &
  typeof import('src/sentry/SentryTransactionHub') &
  typeof import('src/sentry/SentryTransactions') &
  typeof import('src/utils/Logger')

beforeAll(async () => {
  vendors = await startVendors()
  globalThis.zentavoSettings = vendors.settings
  app = {
    ...(await import('src/sentry/Sentry')),
    ...(await import('src/sentry/SentryTransactionHub')),
    ...(await import('src/sentry/SentryTransactions')),
    ...(await import('src/utils/Logger')),
  }
})
afterAll(() => vendors.stop())

const state = { app: { sentryTracesSampleRate: 1 }, web3: { account: '0xABC' } }
const run = (saga: () => Generator) =>
  runSaga({ getState: () => state, dispatch: (action) => action }, saga).toPromise()

const reportsOf = async (type: string) =>
  (await vendors.read('/test/errorReports'))
    .filter((report: { type: string }) => report.type === type)
    .map(({ payload }: { payload: object }) => payload)

test('what goes wrong before the first screen is reported after it', async () => {
  const { Logger, SentryTransactionHub, SentryTransaction } = app
  Logger.error('tag', 'Before the start', new Error('Early'))
  SentryTransactionHub.startTransaction(SentryTransaction.app_init_saga)
  await run(app.initializeSentry)
  await run(app.initializeSentryUserContext)
  Logger.error('tag', 'It broke', new Error('Broken'))
  SentryTransactionHub.finishTransaction(SentryTransaction.app_init_saga)
  expect(await vendors.read('/test/errorReports')).toEqual([])

  splashScreen.hide()
  await waitFor(async () => expect(await reportsOf('event')).toHaveLength(1))
  expect((await reportsOf('event'))[0]).toMatchObject({
    environment: 'app.zentavo.local',
    user: { username: '0xabc' },
    exception: { values: [{ value: 'Broken' }] },
    extra: { tag: 'tag', message: 'It broke', source: 'Logger.error', networkConnected: true },
  })
  await waitFor(async () => expect(await reportsOf('transaction')).toHaveLength(1))
  expect((await reportsOf('transaction'))[0].transaction).toBe('App Init Saga')
})

test('a report tells the way to the error, but no secret link, no query and nothing of the log', async () => {
  app.Logger.info('tag', 'a line of the log')
  await fetch(`${vendors.settings.SEGMENT_API_URL}/jumpstart/0xsecret/celo-mainnet`)
  await fetch(`${vendors.settings.SEGMENT_API_URL}/lookup?e164Number=%2B14155552671&token=0xsecret`)
  app.Logger.error('tag', 'Without an error')
  app.Logger.error('tag', 'With', new Error('Unable to open zentavo://wallet/jumpstart/0xsecret/x'))

  await waitFor(async () => expect(await reportsOf('event')).toHaveLength(3))
  const [, report, another] = await reportsOf('event')
  expect(report.message).toBe('Without an error')
  expect(another.exception.values[0].value).toBe('Unable to open zentavo://wallet/jumpstart')
  expect(JSON.stringify(another)).not.toContain('0xsecret')
  const way = JSON.stringify(report.breadcrumbs)
  expect(way).toContain('/jumpstart')
  expect(way).toContain('/lookup"')
  expect(JSON.stringify(report)).not.toContain('14155552671')
  expect(way).not.toContain('0xsecret')
  expect(way).not.toContain('a line of the log')
})

test('of two traces of one kind the older one is sent and the newer one given up', async () => {
  const { SentryTransactionHub: hub, SentryTransaction } = app
  hub.startTransaction(SentryTransaction.fetch_balances)
  hub.startTransaction(SentryTransaction.send_payment)
  hub.startTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.send_payment)

  await waitFor(async () => expect(await reportsOf('transaction')).toHaveLength(3))
  expect((await reportsOf('transaction')).slice(1)).toMatchObject([
    { transaction: 'Fetch Balances', contexts: { trace: { op: 'fetch_balances' } } },
    { transaction: 'Send Payment', contexts: { trace: { op: 'send_payment' } } },
  ])
})

test('a refresh that fails leaves no trace for the next one to be measured by', async () => {
  const { SentryTransactionHub: hub, SentryTransaction } = app
  const { fetchTokenBalancesSaga } = await import('src/tokens/saga')
  await run(fetchTokenBalancesSaga)
  await pause(50)
  const startedAt = Date.now() / 1000
  hub.startTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.fetch_balances)

  await waitFor(async () => expect(await reportsOf('transaction')).toHaveLength(4))
  const { start_timestamp } = (await reportsOf('transaction')).at(-1)
  expect(start_timestamp).toBeGreaterThanOrEqual(startedAt)
})
