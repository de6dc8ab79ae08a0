import AsyncStorage from '@react-native-async-storage/async-storage'

/** The small key-value store that earlier versions used and some vendors' clients still need. */
export const keyValueStore = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
}
