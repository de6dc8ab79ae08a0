import { provideAnalyticsContext } from 'src/platform/analyticsContext'

/** Where the client keeps its own records. */
interface Storage {
  get: <Value>(key: string) => Promise<Value | undefined>
  set: <Value>(key: string, value: Value) => Promise<void>
}

export interface ClientOptions {
  writeKey: string
  storage: Storage
  /** Whether events go to Firebase Analytics too. */
  withFirebase: boolean
}

/** Events wait on the device until the service has them, across restarts too. */
export interface AnalyticsClient {
  track: (event: string, properties: object) => Promise<void>
  screen: (name: string, properties: object) => Promise<void>
  identify: (userId: string, traits: object) => Promise<void>
  /** Sends what waits. */
  flush: () => Promise<void>
  /** Forgets the user. */
  reset: () => Promise<void>
  /** Names this installation until the next `reset`. */
  anonymousId: () => Promise<string>
}

export async function createAnalyticsClient(options: ClientOptions): Promise<AnalyticsClient> {
  provideAnalyticsContext()
  const { createSdkClient } = await import('src/platform/analyticsSdk')
  return createSdkClient(options)
}
