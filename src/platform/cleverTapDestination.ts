/*
 * Passes the client's identify, track and screen events on to CleverTap, and returns each event
 * unchanged to the client's plugin chain.
 */
import {
  DestinationPlugin,
  type IdentifyEventType,
  type ScreenEventType,
  type TrackEventType,
} from '@segment/analytics-react-native'
import CleverTap from 'clevertap-react-native'

/** Its account stands in the native projects (app.config.ts). */
export class CleverTapDestination extends DestinationPlugin {
  key = 'CleverTap'

  identify(event: IdentifyEventType) {
    // Identity comes after the spread, so a trait of that name can't replace the user's id.
    CleverTap.onUserLogin({ ...event.traits, Identity: event.userId })
    return event
  }

  track(event: TrackEventType) {
    CleverTap.recordEvent(event.event, event.properties)
    return event
  }

  screen(event: ScreenEventType) {
    CleverTap.recordScreenView(event.name)
    return event
  }
}
