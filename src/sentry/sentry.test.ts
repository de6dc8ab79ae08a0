import { waitFor } from '@testing-library/react'
import { runSaga } from 'redux-saga'
import { startVendors } from '../../services/vendors/startVendors'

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
const run = (saga: () => Generator) => runSaga({ getState: () => state }, saga).toPromise()

const reportsOf = async (type: string) =>
  (await vendors.read('/test/errorReports'))
    .filter((report: { type: string }) => report.type === type)
    .map(({ payload }: { payload: object }) => payload)

test('an error reaches the service with the user and the way there, but without secrets', async () => {
  const { Logger } = app
  Logger.error('tag', 'Before the start', new Error('Early'))
  await run(app.initializeSentry)
  await run(app.initializeSentryUserContext)
  Logger.info('tag', 'a line of the log')
  await fetch(`${vendors.settings.SEGMENT_API_URL}/jumpstart/0xsecret/celo-mainnet`)
  Logger.error('tag', 'It broke', new Error('Broken'))

  await waitFor(async () => expect(await reportsOf('event')).toHaveLength(1), { timeout: 5000 })
  const [report] = await reportsOf('event')
  expect(report).toMatchObject({
    environment: 'app.zentavo.local',
    user: { username: '0xabc' },
    exception: { values: [{ value: 'Broken' }] },
    extra: { tag: 'tag', message: 'It broke', source: 'Logger.error', networkConnected: true },
    breadcrumbs: [{ category: 'fetch' }],
  })
  expect(JSON.stringify(report)).not.toContain('0xsecret')
})

test('of two traces of one kind the older one is sent and the newer one given up', async () => {
  const { SentryTransactionHub: hub, SentryTransaction } = app
  hub.startTransaction(SentryTransaction.fetch_balances)
  hub.startTransaction(SentryTransaction.send_payment)
  hub.startTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.fetch_balances)
  hub.finishTransaction(SentryTransaction.send_payment)

  await waitFor(async () => expect(await reportsOf('transaction')).toHaveLength(2), {
    timeout: 5000,
  })
  expect(await reportsOf('transaction')).toMatchObject([
    { transaction: 'Fetch Balances', contexts: { trace: { op: 'fetch_balances' } } },
    { transaction: 'Send Payment', contexts: { trace: { op: 'send_payment' } } },
  ])
})
