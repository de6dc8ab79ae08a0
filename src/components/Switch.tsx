import { Platform, Switch as PlatformSwitch, StyleSheet, type SwitchProps } from 'react-native'
import { Colors } from 'src/styles/colors'

export default function Switch({ style, ...props }: SwitchProps) {
  const control = (
    <PlatformSwitch
      trackColor={{ false: Colors.gray3, true: Colors.accent }}
      thumbColor={Colors.gray2}
      ios_backgroundColor={Colors.gray3}
      {...webColors}
      style={[styles.size, props.disabled && Platform.OS !== 'ios' && styles.disabled, style]}
      {...props}
    />
  )
  // biome-ignore lint/a11y/noLabelWithoutControl: the control is in it
  return Platform.OS === 'web' ? <label style={reach}>{control}</label> : control
}

// The browser's switch is low for a finger: its label catches the presses above and below it.
const reach = { display: 'flex', padding: '9px 0', margin: '-9px 0' }

// The browser's switch has a colour of its own for the thumb that is on.
const webColors = Platform.OS === 'web' && { activeThumbColor: Colors.gray2 }

const styles = StyleSheet.create({
  size: Platform.select({ web: { height: 26 }, default: {} }),
  // iOS dims it by itself.
  disabled: { opacity: 0.5 },
})
