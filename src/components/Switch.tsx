import { Platform, Switch as PlatformSwitch, StyleSheet, type SwitchProps } from 'react-native'
import Colors from 'src/styles/colors'

export default function Switch({ style, ...props }: SwitchProps) {
  return (
    <PlatformSwitch
      trackColor={{ false: Colors.gray3, true: Colors.accent }}
      thumbColor={Colors.gray2}
      ios_backgroundColor={Colors.gray3}
      {...webColors}
      style={[styles.size, props.disabled && Platform.OS !== 'ios' && styles.disabled, style]}
      {...props}
    />
  )
}

// The browser's switch has a colour of its own for the thumb that is on.
const webColors = Platform.OS === 'web' && { activeThumbColor: Colors.gray2 }

const styles = StyleSheet.create({
  // The browser's is small for a finger.
  size: Platform.select({ web: { height: 26 }, default: {} }),
  // iOS dims it by itself.
  disabled: { opacity: 0.5 },
})
