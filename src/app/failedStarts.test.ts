/*
 * Plays a series of app starts against one key-value store and checks how many waiting items each
 * start is given. Every round loads the modules anew, reads the waiting items, then lets the start
 * fail, last or fail late. Only the stored count of failures links one round to the next.
 */
import { keyValueStore } from 'src/platform/keyValueStore'

// The fake clock also drives Date.now, by which the module tells an early failure from a late one.
beforeAll(() => jest.useFakeTimers())

const request = {
  id: 1,
  topic: 'session',
  params: { chainId: 'eip155:1', request: { method: 'personal_sign', params: ['0x00'] } },
}
const proposal = {
  id: 2,
  params: {
    pairingTopic: 'pairing',
    relays: [{ protocol: 'irn' }],
    requiredNamespaces: {},
    proposer: { publicKey: 'key', metadata: {} },
  },
}

/** Each start has the module anew. */
async function start() {
  // The module reads the stored count and notes its start time while it loads, so a new start
  // needs a new copy.
  jest.resetModules()
  const { noteFailure } = require('src/app/failedStarts') as typeof import('src/app/failedStarts')
  const { readWaiting } = require('src/root/readWaiting') as typeof import('src/root/readWaiting')
  const stored = {
    app: { pendingDeepLinks: ['link'], loggedIn: true },
    walletConnect: {
      pendingActions: [request],
      pendingSessions: [proposal],
      sessions: ['dapp'],
    },
    web3: { account: '0x1' },
  }
  const taken = await readWaiting(stored)
  expect(taken).toMatchObject({
    app: { loggedIn: true },
    walletConnect: { sessions: ['dapp'] },
    web3: { account: '0x1' },
  })
  const { app, walletConnect } = taken!
  // A list that is missing would still count as one item here, so 0 proves three empty lists.
  const lists = [app.pendingDeepLinks, walletConnect.pendingActions, walletConnect.pendingSessions]
  return { noteFailure, waiting: lists.flat().length }
}

test('after two starts in a row that ended in an error the next goes without what waited', async () => {
  const outcomes = []
  for (const fate of [
    'fails',
    'lasts',
    'fails',
    'fails',
    'fails',
    'lasts',
    'fails late',
    'fails',
  ]) {
    const { noteFailure, waiting } = await start()
    outcomes.push(`${waiting} ${fate}`)
    // One millisecond past the limit: the reset timer has fired, and a failure from now on is too
    // late to count.
    if (fate !== 'fails') await jest.advanceTimersByTimeAsync(60_001)
    if (fate !== 'lasts') await noteFailure()
    jest.clearAllTimers() // with the app its timers end
  }
  expect(outcomes).toEqual([
    '3 fails',
    '3 lasts',
    '3 fails',
    '3 fails',
    '0 fails',
    '0 lasts',
    '3 fails late',
    '3 fails',
  ])
  // The late failure left the count at 0, and the last early one raised it to 1.
  expect(await keyValueStore.get('failed-starts')).toBe('1')
})
