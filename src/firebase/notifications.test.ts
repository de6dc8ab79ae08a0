import { runSaga } from 'redux-saga'
import { FAUCET } from 'services/chains/consts'
import type { Services } from 'services/start'
import { tokensOf } from 'services/tokens'
import { watchFirebaseNotificationChannel } from 'src/firebase/notificationsSaga'
import { navigate, navigateBack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { PushMessage } from 'src/platform/pushMessages'
import { control } from 'testing/control'
import { drawScreen, untilScreen } from 'testing/drawScreen'
import { startLocalServices } from 'testing/services'
import { store } from 'testing/store'

let mockTap: (message: PushMessage) => void

jest.mock('src/platform/pushMessages', () => ({
  pushMessages: () => ({
    readInitial: async () => null,
    onMessage: () => () => {},
    onTap: (listener: typeof mockTap) => {
      mockTap = listener
      return () => {}
    },
  }),
}))

const OWNER = `0x${'ab'.repeat(20)}` as const
const STRANGER = `0x${'cd'.repeat(20)}` as const
const type = 'PAYMENT_RECEIVED'
const cUSD = tokensOf('celo-alfajores').find(({ symbol }) => symbol === 'cUSD')!

let services: Services
let watch: ReturnType<typeof runSaga>

beforeAll(async () => {
  services = await startLocalServices()
})
beforeEach(async () => {
  const state = { web3: { account: OWNER } }
  await drawScreen(Screens.TabNavigator, { initialScreen: Screens.TabWallet }, { state })
  watch = runSaga(store, watchFirebaseNotificationChannel)
})
afterEach(() => watch.cancel())

/** Pays, and gives the message that tells of it. */
async function pay(payee: typeof OWNER, amount = '2.5') {
  const [txHash] = await services.chains['celo-alfajores'].fund(payee, [{ token: cUSD, amount }])
  const tokenAddress = cUSD.address!
  const sender = STRANGER
  return { type, sender, txHash, timestamp: '1700000000000', tokenAddress, value: amount }
}

test('a tapped payment opens its details, also after bad messages', async () => {
  mockTap({ data: { type } })
  mockTap({ data: { type, ou: {} } })
  mockTap({ data: await pay(OWNER, '0') })
  mockTap({ data: { ...(await pay(OWNER)), value: '500', name: '\u202eAda' } })
  expect(await untilScreen(Screens.TransactionDetailsScreen)).toMatchObject({
    transaction: {
      address: FAUCET.toLowerCase(),
      timestamp: 1700000000000,
      amount: { value: '2.5' },
      metadata: { title: 'Ada' },
    },
  })
})

test.each<[string, () => ReturnType<typeof pay>]>([
  ['to another wallet', () => pay(STRANGER)],
  [
    'of which no node tells',
    async () => {
      const message = await pay(OWNER)
      const override = { about: message.txHash, status: 503, isLasting: true }
      await control(services, '/next', { path: '/rpc/celo-alfajores', ...override })
      return message
    },
  ],
])('a message about a payment %s leads home', async (_, makeMessage) => {
  mockTap({ data: await makeMessage() })
  await untilScreen(Screens.TabHome)
})

test('who has gone on before the chain answers stays there', async () => {
  const message = await pay(STRANGER)
  const answer = { about: message.txHash, delay: 500 }
  await control(services, '/next', { path: '/rpc/celo-alfajores', ...answer })
  mockTap({ data: message })
  navigate(Screens.Support)
  await untilScreen(Screens.Support)
  mockTap({ data: await pay(OWNER) })
  await untilScreen(Screens.TransactionDetailsScreen)
  navigateBack()
  await untilScreen(Screens.Support)
})
