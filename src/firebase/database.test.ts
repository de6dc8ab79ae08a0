/*
 * Runs the database readers and the sign-in against vendor services started for these tests.
 * `write` puts a value straight into the database over HTTP, and `next` takes what a channel makes
 * of it. The tests share one database, so the last one counts on no earlier test having made a
 * user.
 */
import type { EventChannel } from 'redux-saga'
import { startVendors } from 'services/vendors/startVendors'
import * as v from 'valibot'

let vendors: Awaited<ReturnType<typeof startVendors>>
let database: typeof import('src/firebase/database')
let url: string

beforeAll(async () => {
  vendors = await startVendors()
  globalThis.zentavoSettings = vendors.settings
  url = vendors.settings.FIREBASE_DATABASE_URL
  // Imported here because a static import would be evaluated before the settings are in place.
  database = await import('src/firebase/database')
})
afterAll(() => vendors.stop())

const write = (path: string, value: unknown) =>
  fetch(`${url}/${path}.json`, { method: 'PUT', body: JSON.stringify(value) })
const next = <Value extends object>(channel: EventChannel<Value>) =>
  new Promise((resolve) => channel.take(resolve))

test('a list is followed past a refused connection; bad entries and bad values never arrive', async () => {
  const address = `0x${'Ab'.repeat(20)}`
  // 7 and null are no addresses and drop out; the mixed-case one comes back in lower case.
  await write('rewardsSenders', [address, 7, null])
  vendors.server.overrideNext('/firebase/database/rewardsSenders.json', { status: 503 })
  const channel = (await database.fetchRewardsSenders())!
  expect(await next(channel)).toEqual([address.toLowerCase()])

  // A text is no list, so nothing is emitted for it. The null after it becomes the empty list.
  await write('rewardsSenders', 'soon')
  await write('rewardsSenders', null)
  expect(await next(channel)).toEqual([])
  channel.close()
})

test('an object is followed from before it exists', async () => {
  await write('notificationsV2', null)
  const channel = (await database.notificationsChannel())!
  expect(await next(channel)).toEqual({})
  // The write goes below the followed node, yet the channel gives the whole object.
  await write('notificationsV2/first', { ctaUri: 'https://a.example' })
  expect(await next(channel)).toEqual({ first: { ctaUri: 'https://a.example' } })
  channel.close()
})

test('a single read gives only what its schema takes', async () => {
  await write('persona/templateId', 'itmpl_1')
  expect(await database.getPersonaTemplateId()).toBe('itmpl_1')
  await write('persona/templateId', { id: 1 })
  await expect(database.getPersonaTemplateId()).rejects.toMatchObject({ kind: 'badReply' })
  expect(await database.readOnceFromFirebase('nothing/here', v.nullable(v.string()))).toBeNull()
})

test('the wallet stays one user from run to run, whose record names the present address', async () => {
  const { initializeAuth } = await import('src/firebase/auth')
  const { firebaseAuth } = await import('src/platform/firebaseAuth')
  const users = async () => Object.values(await vendors.read('/firebase/database/users.json'))

  await initializeAuth('0xa')
  await initializeAuth('0xb')
  expect(await users()).toEqual([{ address: '0xb' }])

  // Until here both calls shared one user, whose address was replaced. Signing out makes the next
  // call create a second user, and the first record stays.
  await firebaseAuth.signOut()
  await initializeAuth('0xc')
  expect(await users()).toEqual([{ address: '0xb' }, { address: '0xc' }])
})
