import {
  DestinationPlugin,
  type SegmentAdjustSettings,
  type SegmentAPISettings,
  type TrackEventType,
} from '@segment/analytics-react-native'
import { Adjust, AdjustConfig, AdjustEvent } from 'react-native-adjust'

/** Learns from the Segment workspace which app this is at Adjust, and which events Adjust wants. */
export class AdjustDestination extends DestinationPlugin {
  key = 'Adjust'
  private tokens: Record<string, string> = {}
  private hasStarted = false

  update({ integrations }: SegmentAPISettings) {
    const settings = integrations[this.key] as SegmentAdjustSettings | undefined
    if (!settings?.appToken) {
      return
    }
    this.tokens = settings.customEvents ?? {}
    if (!this.hasStarted) {
      this.hasStarted = true
      const environment = settings.setEnvironmentProduction
        ? AdjustConfig.EnvironmentProduction
        : AdjustConfig.EnvironmentSandbox
      Adjust.initSdk(new AdjustConfig(settings.appToken, environment))
    }
  }

  track(event: TrackEventType) {
    const token = this.tokens[event.event]
    if (token) {
      Adjust.trackEvent(new AdjustEvent(token))
    }
    return event
  }
}
