import { reloadAppAsync } from 'expo'
import { keyValueStore } from 'src/platform/keyValueStore'

const RESTARTED = 'restarted'

/** Starts the app again from its entry, as after a cold start. */
export async function restart() {
  await keyValueStore.set(RESTARTED, 'true').catch(() => {})
  await reloadAppAsync()
}

/** Whether the app has done so since this was last asked. */
export async function wasRestarted(): Promise<boolean> {
  const isRestarted = !!(await keyValueStore.get(RESTARTED).catch(() => null))
  if (isRestarted) await keyValueStore.set(RESTARTED, '')
  return isRestarted
}
