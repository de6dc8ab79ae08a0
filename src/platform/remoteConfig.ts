import { getApps } from '@react-native-firebase/app'
import {
  fetchAndActivate,
  getAll,
  getRemoteConfig,
  setConfigSettings,
  setDefaults,
} from '@react-native-firebase/remote-config'

export interface RemoteConfigValue {
  asString: () => string
  /** 0 when the text is no number. */
  asNumber: () => number
  asBoolean: () => boolean
}

type Defaults = Record<string, string | number | boolean>

/** Small settings that the app's makers change for all users at once. */
export const remoteConfig = {
  /** Whether the build knows a Firebase project. */
  isConfigured: (): boolean => getApps().length > 0,

  /** Asks the service, whatever it said last. A value that the service lacks takes its default. */
  async fetch(defaults: Defaults): Promise<Record<string, RemoteConfigValue | undefined>> {
    const config = getRemoteConfig()
    await setDefaults(config, defaults)
    await setConfigSettings(config, { minimumFetchIntervalMillis: 0 })
    await fetchAndActivate(config)
    return getAll(config)
  },
}
