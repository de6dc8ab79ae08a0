import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import type { AnalyticsEventName } from 'src/analytics/Events'
import type { EventProps } from 'src/analytics/Properties'
import Touchable from 'src/components/Touchable'
import { iconHitslop } from 'src/styles/styles'

export interface BarButtonProps {
  onPress: () => void
  disabled?: boolean
  testID?: string
  style?: StyleProp<ViewStyle>
  /** What an icon means, for people who can't see it. */
  accessibilityLabel?: string
}

export type TopBarButtonProps = BarButtonProps & EventProps

/** What the buttons of the top bar have in common. A press records the button's event, if it has one. */
export default function TopBarButton({
  onPress,
  eventName,
  eventProperties,
  ...touchableProps
}: TopBarButtonProps & { children: ReactNode }) {
  const press = () => {
    if (eventName) {
      AppAnalytics.track<AnalyticsEventName>(eventName, eventProperties as never) // checked as props
    }
    onPress()
  }
  return <Touchable borderless hitSlop={iconHitslop} onPress={press} {...touchableProps} />
}
