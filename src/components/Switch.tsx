import { Platform, Switch as PlatformSwitch, type SwitchProps } from 'react-native'
import Colors from 'src/styles/colors'

export default function Switch(props: SwitchProps) {
  return (
    <PlatformSwitch
      trackColor={{ false: Colors.gray3, true: Colors.accent }}
      thumbColor={Colors.gray2}
      ios_backgroundColor={Colors.gray3}
      {...webColors}
      {...props}
    />
  )
}

// The browser's switch has a colour of its own for the thumb that is on.
const webColors = Platform.OS === 'web' && { activeThumbColor: Colors.gray2 }
