import { View } from 'react-native'
import InLineNotification, { type InLineNotificationProps } from 'src/components/InLineNotification'

/** While the button is off nothing else takes the focus, and keys must scroll the screen. */
export default function FocusableNotice(props: InLineNotificationProps) {
  return (
    <View tabIndex={0}>
      <InLineNotification {...props} />
    </View>
  )
}
