import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics'
import { getApps } from '@react-native-firebase/app'
import {
  DestinationPlugin,
  type IdentifyEventType,
  type ScreenEventType,
  type TrackEventType,
} from '@segment/analytics-react-native'

const isTrait = (name: string) => /^s[A-Z]/.test(name)

/**
 * Firebase takes 25 parameters an event. The traits that every event repeats would leave no room for the
 * event's own, so they go with the user alone.
 */
const ownParameters = (properties: object = {}) =>
  Object.fromEntries(Object.entries(properties).filter(([name]) => !isTrait(name)))

class FirebaseDestination extends DestinationPlugin {
  key = 'Firebase'

  async identify(event: IdentifyEventType) {
    const traits = Object.entries(event.traits ?? {}).map(([name, value]) => [name, String(value)])
    await setUserId(getAnalytics(), event.userId ?? null)
    await setUserProperties(getAnalytics(), Object.fromEntries(traits))
    return event
  }

  async track(event: TrackEventType) {
    await logEvent(getAnalytics(), event.event, ownParameters(event.properties))
    return event
  }

  async screen(event: ScreenEventType) {
    await logEvent(getAnalytics(), 'screen_view', {
      screen_name: event.name,
      screen_class: event.name,
      ...ownParameters(event.properties),
    })
    return event
  }

  async reset() {
    await resetAnalyticsData(getAnalytics())
  }
}

/** The services that the phone sends events to by their own clients. */
export function analyticsDestinations({ withFirebase }: { withFirebase: boolean }) {
  // Without its settings file in the build there is no Firebase app to send anything to.
  return withFirebase && getApps().length > 0 ? [new FirebaseDestination()] : []
}
