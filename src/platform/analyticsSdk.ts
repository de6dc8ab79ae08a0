import {
  createClient,
  type JsonMap,
  Plugin,
  PluginType,
  type SegmentClient,
  type SegmentEvent,
} from '@segment/analytics-react-native'
import { DestinationFiltersPlugin } from '@segment/analytics-react-native-plugin-destination-filters'
import { buildSetting } from 'src/buildSettings'
import { AnalyticsDestination } from 'src/platform/analyticsDestination'
import { analyticsDestinations } from 'src/platform/analyticsDestinations'
import type { ClientOptions } from 'src/platform/analyticsOptions'
import { redactUrls } from 'src/utils/redactUrl'

/** Adds what the service knows of the user to every event. */
class InjectTraits extends Plugin {
  type = PluginType.before

  execute(event: SegmentEvent): SegmentEvent {
    const traits = { ...this.analytics?.userInfo.get().traits, ...event.context?.traits }
    return { ...event, context: { ...event.context, traits } }
  }
}

/**
 * The client records every link that opens the app, and some of those are secrets. They go before anything
 * else sees an event: the client also writes those that wait to the device's storage.
 */
function guard(client: SegmentClient) {
  const process = client.process.bind(client)
  client.process = (event, enrichment) => process(redactUrls(event), enrichment)
}

/** The client dates an event when it gets it. The event may have waited for the client to load. */
const madeAt = (date: Date) => (event: SegmentEvent) => ({
  ...event,
  timestamp: date.toISOString(),
})

/** The client warns of plain http before every request, also of those that never leave the device. */
function dropWarningOfHttp() {
  const { warn } = console
  console.warn = (...values) => {
    if (!String(values[0]).includes('proxy/cdnProxy is using http://')) warn(...values)
  }
}

export function createSdkClient({ writeKey, storage, withFirebase }: ClientOptions) {
  const host = buildSetting('SEGMENT_API_URL')
  const isLocal = !!host?.startsWith('http://localhost:')
  if (isLocal) dropWarningOfHttp()
  const client = createClient({
    writeKey,
    debug: false,
    trackAppLifecycleEvents: true,
    trackDeepLinks: true,
    storePersistor: storage,
    autoAddSegmentDestination: false,
    // Without settings from the service, as at a first start offline, events would be dropped.
    defaultSettings: { integrations: { 'Segment.io': { apiKey: writeKey } } },
    ...(host && {
      proxy: host,
      cdnProxy: host,
      useSegmentEndpoints: true,
      allowInsecureProxy: isLocal,
    }),
  })
  guard(client)
  client.add({ plugin: new AnalyticsDestination(writeKey, host) })
  client.add({ plugin: new DestinationFiltersPlugin() })
  client.add({ plugin: new InjectTraits() })
  for (const plugin of analyticsDestinations({ withFirebase })) {
    client.add({ plugin })
  }

  return {
    track: (event: string, properties: object, date: Date) =>
      client.track(event, properties as JsonMap, madeAt(date)),
    screen: (name: string, properties: object, date: Date) =>
      client.screen(name, properties as JsonMap, madeAt(date)),
    identify: (userId: string, traits: object, date: Date) =>
      client.identify(userId, traits as JsonMap, madeAt(date)),
    flush: () => client.flush(),
    reset: () => client.reset(),
  }
}

export type SdkClient = ReturnType<typeof createSdkClient>
