/*
 * Keeps values as JSON text in the key-value store. Failures are logged, not thrown, so to the
 * caller a failed write looks like a successful one.
 */
import { keyValueStore } from 'src/platform/keyValueStore'
import { Logger } from 'src/utils/Logger'

const TAG = 'KeyValueStorePersistor'

/** Where the analytics client keeps its own records, among them the anonymous id. */
export const KeyValueStorePersistor = {
  async get<T>(key: string): Promise<T | undefined> {
    try {
      const text = await keyValueStore.get(key)
      // Text that isn't valid JSON throws here, so it too ends as `undefined`, like a missing key.
      return text === null ? undefined : JSON.parse(text)
    } catch (error) {
      Logger.error(TAG, 'Getting the stored state for the analytics client failed', error)
      return undefined
    }
  },
  async set<T>(key: string, value: T): Promise<void> {
    try {
      await keyValueStore.set(key, JSON.stringify(value))
    } catch (error) {
      Logger.error(TAG, 'Setting the stored state for the analytics client failed', error)
    }
  },
}
