import type { StyleProp, ViewStyle } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import type { AnalyticsEventName } from 'src/analytics/Events'

/** What the buttons of the top bar have in common. */
export interface TopBarButtonProps {
  onPress: () => void
  eventName?: AnalyticsEventName
  eventProperties?: Record<string, unknown>
  disabled?: boolean
  testID?: string
  style?: StyleProp<ViewStyle>
}

/** Records the button's event, if it has one, and then does what the button is for. */
export function pressHandler({
  onPress,
  eventName,
  eventProperties,
}: Pick<TopBarButtonProps, 'onPress' | 'eventName' | 'eventProperties'>) {
  return () => {
    if (eventName) {
      AppAnalytics.track<AnalyticsEventName>(eventName, eventProperties)
    }
    onPress()
  }
}
