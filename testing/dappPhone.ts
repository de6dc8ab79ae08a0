import type { CoreTypes, ICore } from '@walletconnect/types'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { acceptRequest, acceptSession, denyRequest } from 'src/walletConnect/actions'
import { clientRef } from 'src/walletConnect/client'
import { RequestErrors } from 'src/walletConnect/consts'
import { WalletConnectRequestType } from 'src/walletConnect/types'
import { delay, put } from 'typed-redux-saga'

// What a phone has of dapps beside the app: the SDK's storage, which outlives a killed app, and a user who
// answers the sheet. A test puts the two modules below in the place of the real ones.

let stored = new Map<string, unknown>()
let sdk: ICore | undefined
let sheet: StackParamList[Screens.WalletConnectRequest] | undefined

/** What the app's SDK finds at its next start. */
export const sdkStorage = () => stored

/** For "@walletconnect/core". A client that brings its own storage is a dapp's. */
export function coreModule(actual: typeof import('@walletconnect/core')) {
  process.env.DISABLE_GLOBAL_CORE = 'true' // or an app that starts again would get the killed one's
  class Core extends actual.Core {
    constructor(options: CoreTypes.Options) {
      const items = stored // a killed app writes into a map that nobody reads any more
      const storage = {
        getKeys: async () => [...items.keys()],
        getEntries: async () => [...items],
        getItem: async (key: string) => items.get(key),
        setItem: async (key: string, value: unknown) =>
          void items.set(key, JSON.parse(JSON.stringify(value))),
        removeItem: async (key: string) => void items.delete(key),
      }
      super({ storage: storage as never, ...options })
      if (!options.storage) sdk = this
    }
  }
  return { ...actual, Core }
}

/** For "src/navigator/NavigationService": of all screens only the sheet opens. */
export const navigationModule = (actual: object) => ({
  ...actual,
  whenNavigatorIsReady: async () => {},
  isBottomSheetVisible: async () => !!sheet,
  navigate: (name: string, params: typeof sheet) => {
    if (name === 'WalletConnectRequest') sheet = params
  },
  closeScreen: (name: string) => {
    if (name === 'WalletConnectRequest') sheet = undefined
  },
})

/** Without the SDK's sessions of earlier tests. */
export function forgetDapps() {
  stored = new Map()
}

/** To be called before the workflows end, since those would use the SDK to disconnect all dapps. */
export function killSdk() {
  stored = new Map(stored)
  sheet = undefined
  clientRef.current = undefined
  if (!sdk) return
  const { relayer, heartbeat } = sdk
  relayer.publisher.publish = () => new Promise(() => {})
  heartbeat.stop()
  void relayer.transportClose()
  relayer.provider.connect = async () => {} // it was about to
  sdk = undefined
}

/** Presses the sheet's button, if it is still there after a pause, in ms. */
export function* answerSheet(pauseBeforeRequest: () => number) {
  for (let answered: typeof sheet; ; yield* delay(500)) {
    if (!sheet || sheet === answered) continue
    answered = sheet
    if (answered.type === WalletConnectRequestType.Session) {
      yield* put(acceptSession(answered.pendingSession, answered.namespacesToApprove!))
    } else if (answered.type === WalletConnectRequestType.Action) {
      yield* delay(pauseBeforeRequest())
      if (sheet !== answered) continue
      const { pendingAction, preparedTransaction } = answered
      yield* put(
        preparedTransaction
          ? acceptRequest(pendingAction, preparedTransaction)
          : denyRequest(pendingAction, RequestErrors.INSUFFICIENT_FUNDS)
      )
    }
  }
}
