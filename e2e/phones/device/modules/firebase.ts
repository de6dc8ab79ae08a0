import { commands, isAndroid, node, note, setup } from '../link'
import { anyMethod, emitter, idle, nativeModule, promised } from '../native'
import { checkReach } from '../network'
import { emit } from '../runtime'

// Most methods get the app's name first, and the database's its address after that.

const appName = '[DEFAULT]'
const { FIREBASE_API_URL, FIREBASE_DATABASE_URL: databaseURL, FIREBASE_PROJECT_ID } = setup.settings
const tell = (name: string, event: object) => emit(`rnfb_${name}`, event)

function ask(url: string, init?: RequestInit) {
  checkReach(url)
  return node.fetch(url, init)
}
const jsonOf = async (answer: Promise<Response>) => JSON.parse(await (await answer).text())

// A build without Firebase's services files has no Firebase app.
nativeModule('RNFBAppModule', {
  ...emitter,
  ...idle('eventsNotifyReady', 'eventsAddListener', 'eventsRemoveListener'),
  NATIVE_FIREBASE_APPS: setup.hasFirebase
    ? [{ appConfig: { name: appName }, options: { databaseURL } }]
    : [],
  FIREBASE_RAW_JSON: '{}',
})

nativeModule(
  'RNFBAnalyticsModule',
  anyMethod(
    promised({
      logEvent: (name: string) => note('Firebase.logEvent', name),
      ...idle('setUserId', 'setUserProperties', 'resetAnalyticsData'),
    })
  )
)

nativeModule('RNFBAuthModule', {
  APP_LANGUAGE: {},
  APP_USER: {},
  ...idle('addAuthStateListener', 'addIdTokenListener', 'configureAuthDomain'),
  ...promised({ signInAnonymously: () => ({ user: { uid: 'nameless' } }), signOut() {} }),
})

const values: Record<string, object> = {}
function setValues(entries: object, source: string) {
  for (const [key, value] of Object.entries(entries)) values[key] = { value: `${value}`, source }
  return { result: true, constants: { values: { ...values } } }
}
nativeModule(
  'RNFBConfigModule',
  promised({
    setDefaults: (_app: string, defaults: object) => setValues(defaults, 'default'),
    setConfigSettings: () => setValues({}, 'default'),
    async fetchAndActivate() {
      const url = `${FIREBASE_API_URL}/v1/projects/${FIREBASE_PROJECT_ID}/namespaces/firebase:fetch`
      return setValues((await jsonOf(ask(url, { method: 'POST' }))).entries, 'remote')
    },
  })
)

const addressOf = (path: string) => `${databaseURL}/${path.replace(/^\//, '')}.json`
async function snapshotOf(path: string) {
  const value = await jsonOf(ask(addressOf(path)))
  return { key: path.split('/').at(-1), value, exists: value !== null }
}

type Listening = { path: string; eventType: string; registration: object }
nativeModule('RNFBDatabaseModule', {})
nativeModule('RNFBDatabaseReferenceModule', {})
nativeModule('RNFBDatabaseOnDisconnectModule', {})
nativeModule('RNFBDatabaseQueryModule', {
  ...emitter,
  ...idle('off'),
  ...promised({
    once: (_app: string, _database: string, path: string) => snapshotOf(path),
    // Tells the present value only.
    async on(_app: string, _database: string, { path, eventType, registration }: Listening) {
      const data = await snapshotOf(path)
      tell('database_sync_event', { body: { eventType, registration, data } })
    },
  }),
})

const changing = new Map<number, string>()
const tellOfChange = (id: number, body: object) =>
  tell('database_transaction_event', { appName, id, body })
nativeModule(
  'RNFBDatabaseTransactionModule',
  promised({
    async transactionStart(_app: string, _database: string, path: string, id: number) {
      changing.set(id, path)
      tellOfChange(id, { type: 'update', value: (await snapshotOf(path)).value })
    },
    async transactionTryCommit(
      _app: string,
      _database: string,
      id: number,
      { value, abort }: { value: unknown; abort: boolean }
    ) {
      const path = changing.get(id)!
      if (!abort) await ask(addressOf(path), { method: 'PUT', body: JSON.stringify(value) })
      tellOfChange(id, { type: 'complete', committed: !abort, snapshot: await snapshotOf(path) })
    },
  })
)

/** What a build without the entitlement gets on an iPhone, and any on an Android phone without Google's services. */
const noToken = isAndroid
  ? { code: 'unknown', message: 'java.io.IOException: MISSING_INSTANCEID_SERVICE' }
  : { code: 'unregistered', message: 'You must be registered for remote messages' }

const AUTHORIZED = 1
nativeModule('RNFBMessagingModule', {
  isRegisteredForRemoteNotifications: !setup.hasNoPush,
  ...promised({
    getInitialNotification: () => setup.pushMessage ?? null,
    getToken() {
      if (setup.hasNoPush) throw Object.assign(new Error(noToken.message), { userInfo: noToken })
      return 'first-push-token'
    },
    hasPermission: () => AUTHORIZED,
    requestPermission() {
      note('askForPush')
      return AUTHORIZED
    },
  }),
})

commands.receivePush = (message: object) => tell('messaging_message_received', message)
commands.tapPush = (message: object) => tell('messaging_notification_opened', message)
commands.renewPushToken = (token: string) => tell('messaging_token_refresh', { token })
