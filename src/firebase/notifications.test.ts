/*
 * Runs the notification watcher with mocked push messages and navigation. The mock has no initial
 * message and keeps the watcher's tap listener, through which the test delivers its messages.
 */
import { runSaga } from 'redux-saga'
import { watchFirebaseNotificationChannel } from 'src/firebase/notificationsSaga'
import { navigate } from 'src/navigator/NavigationService'
import type { PushMessage } from 'src/platform/pushMessages'
import { until } from 'testing/until'

/**
 * Jest lets a hoisted mock factory use an outer variable if its name starts with "mock".
 */
let mockTap: (message: PushMessage) => void

jest.mock('src/navigator/NavigationService', () => ({
  navigate: jest.fn(),
  openScreens: () => [],
  whenNavigatorIsReady: async () => {},
}))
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

test('a tapped payment opens its details, also after bad messages', async () => {
  const watch = runSaga({}, watchFirebaseNotificationChannel)
  const type = 'PAYMENT_RECEIVED'
  // The first message lacks the payment's fields and makes the handler throw; the second has an
  // object for `ou` and is dropped. The watcher has to outlive both.
  mockTap({ data: { type } })
  mockTap({ data: { type, ou: {} } })
  mockTap({
    data: {
      type,
      sender: '0xAB',
      txHash: '0x01',
      timestamp: '1700000000000',
      value: '2.5',
      name: '\u202eAda',
    },
  })

  await until(() => jest.mocked(navigate).mock.calls.length > 0)
  watch.cancel()
  expect(jest.mocked(navigate).mock.calls).toMatchObject([
    [
      'TransactionDetailsScreen',
      {
        transaction: {
          address: '0xab',
          timestamp: 1700000000000,
          amount: { value: '2.5' },
          metadata: { title: 'Ada' },
        },
      },
    ],
  ])
})
