import { reloadAppAsync } from 'expo'
import { Platform, type TurboModule, TurboModuleRegistry } from 'react-native'
import { keyValueStore } from 'src/platform/keyValueStore'

const RESTARTED = 'restarted'

/** What react-native-restart adds to Android. Its own script does no more than call it. */
interface ProcessRestart extends TurboModule {
  restart(reason: string | null): void
}

/** Starts the app again from its entry, as after a cold start. */
export async function restart() {
  await keyValueStore.set(RESTARTED, 'true').catch(() => {})
  // The keychain's file on Android may still be open. Whoever opens it again in the same process can't read
  // it, so the process ends as well.
  if (Platform.OS === 'android') {
    TurboModuleRegistry.getEnforcing<ProcessRestart>('RNRestart').restart(null)
  } else {
    await reloadAppAsync()
  }
}

/** Whether the app has done so since this was last asked. */
export async function wasRestarted(): Promise<boolean> {
  const isRestarted = !!(await keyValueStore.get(RESTARTED).catch(() => null))
  if (isRestarted) await keyValueStore.set(RESTARTED, '')
  return isRestarted
}
