import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import { provideAnalyticsContext } from 'src/platform/analyticsContext'
import type { ClientOptions } from 'src/platform/analyticsOptions'
import type { SdkClient } from 'src/platform/analyticsSdk'
import { randomUUID } from 'src/platform/random'
import { whenLoaded } from 'src/platform/whenLoaded'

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
  anonymousId: Promise<string>
}

const userRecord = ({ writeKey }: ClientOptions) => `${writeKey}-userInfo`

/**
 * The vendor's client writes this record itself, but it loads only after the first screen, and the id is
 * needed before. So the first start makes the record in its place.
 */
async function readAnonymousId(options: ClientOptions): Promise<string> {
  const stored = await options.storage.get<{ userInfo: { anonymousId: string } }>(
    userRecord(options)
  )
  return stored?.userInfo.anonymousId ?? storeNewUser(options)
}

async function storeNewUser(options: ClientOptions): Promise<string> {
  const anonymousId = randomUUID()
  await options.storage.set(userRecord(options), { userInfo: { anonymousId } })
  return anonymousId
}

export function createAnalyticsClient(options: ClientOptions): AnalyticsClient {
  const anonymousId = readAnonymousId(options)
  const loadSdk = async () => {
    await Promise.all([anonymousId, afterFirstScreen()])
    provideAnalyticsContext()
    const { createSdkClient } = await whenLoaded(() => import('src/platform/analyticsSdk'))
    return createSdkClient(options)
  }
  const sdk = loadSdk()
  sdk.catch(() => {}) // every call tells its caller

  // What waits for the same promise goes on in the order in which it came.
  const tell = async (call: (client: SdkClient, madeAt: Date) => Promise<void>) => {
    const madeAt = new Date()
    return call(await sdk, madeAt)
  }
  return {
    track: (event, properties) => tell((client, madeAt) => client.track(event, properties, madeAt)),
    screen: (name, properties) => tell((client, madeAt) => client.screen(name, properties, madeAt)),
    identify: (userId, traits) => tell((client, madeAt) => client.identify(userId, traits, madeAt)),
    flush: () => tell((client) => client.flush()),
    reset: () =>
      tell(async (client) => {
        await client.reset()
        // The client itself writes this only a second later, and the app restarts before that.
        await storeNewUser(options)
      }),
    anonymousId,
  }
}
