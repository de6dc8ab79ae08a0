/*
 * Passes what a Segment client reports on to Firebase Analytics. Identifying sets the user's id
 * and properties, while tracks and screens become events without the traits. A reset clears the
 * analytics data on the device.
 */
import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics'
import {
  DestinationPlugin,
  type IdentifyEventType,
  type ScreenEventType,
  type TrackEventType,
} from '@segment/analytics-react-native'

/**
 * An `s` with a capital after it: `sLanguage` is a trait, `screen` and `size` are not.
 */
const isTrait = (name: string) => /^s[A-Z]/.test(name)

/**
 * Firebase takes 25 parameters an event. The traits that every event repeats would leave no room for the
 * event's own, so they go with the user alone.
 */
const ownParameters = (properties: object = {}) =>
  Object.fromEntries(Object.entries(properties).filter(([name]) => !isTrait(name)))

export class FirebaseDestination extends DestinationPlugin {
  key = 'Firebase'

  async identify(event: IdentifyEventType) {
    // User properties must be text, so 3 goes as '3' and true as 'true'.
    const traits = Object.entries(event.traits ?? {}).map(([name, value]) => [name, String(value)])
    // Null clears an id that was set before.
    await setUserId(getAnalytics(), event.userId ?? null)
    await setUserProperties(getAnalytics(), Object.fromEntries(traits))
    return event
  }

  async track(event: TrackEventType) {
    await logEvent(getAnalytics(), event.event, ownParameters(event.properties))
    return event
  }

  /**
   * The event's own properties are spread last, so one called `screen_name` would replace the
   * screen's name.
   */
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
