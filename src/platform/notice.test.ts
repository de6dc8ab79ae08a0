/*
 * Checks that an iOS notice reaches the store as an alert, once the timeout that delays it has
 * run.
 */
import { pause } from 'src/utils/waiting'
import { store } from 'testing/store'

test('on iOS a notice is an alert of the app', async () => {
  const { showNotice }: typeof import('./notice') = require('./notice.ts')
  showNotice('PIN changed')
  await pause()
  expect(store.getState().alert).toMatchObject({ message: 'PIN changed', dismissAfter: 5000 })
})
