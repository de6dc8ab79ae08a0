import type { Store } from '@reduxjs/toolkit'
import { runSaga, type Saga } from 'redux-saga'
import type { Options } from 'services/start'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { files } from 'src/platform/files'
import { keychain } from 'src/platform/keychain'
import { STATE_VERSION } from 'src/store/migrations/createMigrate'
import { fileStorage } from 'src/store/stateFile'
import { control } from 'testing/control'
import { startLocalServices } from 'testing/services'
import { mergeStates, type StateOverrides } from 'testing/state'
import { fundWallet, newWallet, type TestWallet } from 'testing/wallet'

interface AppOptions {
  /** What an earlier run has left in the stored state. */
  state?: StateOverrides
  /** Feature gates, by their names at the service. */
  gates?: Record<string, boolean>
  services?: Omit<Options, 'port'>
}

export type App = Awaited<ReturnType<typeof startApp>>
export type AppWithWallet = Awaited<ReturnType<typeof startAppWithWallet>>

/** The app's own store and workflows against real chains and the local services. Once in a test file. */
export const startApp = (options: AppOptions = {}) => start(options)

/** The same after the onboarding. The PIN has just been given; the balances are not yet read. */
export async function startAppWithWallet({
  funded = true,
  ...options
}: AppOptions & { funded?: boolean } = {}) {
  const wallet = await newWallet()
  return { ...(await start(options, wallet, funded)), wallet }
}

async function start(options: AppOptions, wallet?: TestWallet, funded = false) {
  const services = await startLocalServices(options.services)
  if (options.gates) await control(services, '/gates', options.gates)
  keepFilesInMemory()
  await fileStorage('zentavo:root', 'persist:root').write(
    JSON.stringify({
      _persist: { version: STATE_VERSION },
      ...mergeStates(wallet?.state ?? {}, options.state ?? {}),
    })
  )
  if (wallet) {
    for (const item of Object.entries(wallet.keychainItems)) await keychain.write(...item)
    if (funded) await fundWallet(services, wallet)
    await rememberPin(wallet.pin)
  }

  // What waits for a first screen would load seconds later, in the middle of some test or after the last.
  Object.assign(require('src/platform/afterFirstScreen'), {
    afterFirstScreen: async () => {},
    untilFirstScreen: async () => {},
  })
  // Loading this file starts the app.
  const { store } = await import('src/root/store')
  await (await import('src/root/rootSaga')).waitUntilSagasFinishLoading()
  return { services, store, state: store.getState, dispatch: store.dispatch, run: runner(store) }
}

/** Runs one workflow to its end. It reads and changes the store, but can't `take` its actions. */
const runner =
  (store: Store) =>
  <Workflow extends Saga>(saga: Workflow, ...args: Parameters<Workflow>) =>
    runSaga(store, saga, ...args).toPromise<
      ReturnType<Workflow> extends Iterator<unknown, infer Result, never> ? Result : never
    >()

/** jsdom has no file system. */
function keepFilesInMemory() {
  const texts = new Map<string, string>()
  files.read = async (path) => texts.get(path) ?? null
  files.write = async (path, text) => void texts.set(path, text)
  files.remove = async (path) => void texts.delete(path)
  files.list = async (folder) =>
    [...texts]
      .filter(([path]) => path.startsWith(`${folder}/`))
      .map(([path, { length }]) => ({
        name: path.slice(folder.length + 1),
        modifiedAt: 0,
        size: length,
      }))
}
