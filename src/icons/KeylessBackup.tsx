import type { StyleProp, ViewStyle } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

export default function KeylessBackup({ style }: { style?: StyleProp<ViewStyle> }) {
  return (
    <Svg width={80} height={80} viewBox="0 0 80 80" fill={Colors.warningDark} style={style}>
      <Circle cx={40} cy={40} r={40} fill={Colors.warningLight} />
      <Path d="M47.9 29.4a4.7 4.7 0 0 1 4.7 4.7v12.3a4.7 4.7 0 0 1-4.7 4.7H30.6a4.7 4.7 0 0 1-4.7-4.7V34.1a4.7 4.7 0 0 1 4.7-4.7Zm2.5 5.3v-.6a2.5 2.5 0 0 0-2.5-2.5H30.6a2.5 2.5 0 0 0-2.5 2.5v12.3a2.5 2.5 0 0 0 2.5 2.5h17.3a2.5 2.5 0 0 0 2.5-2.5v-.6h-4a5.55 5.55 0 1 1 0-11.1Zm0 8.9v-6.7h-4a3.35 3.35 0 0 0 0 6.7Zm-5.3-3.35a1.5 1.5 0 0 1 3 0 1.5 1.5 0 0 1-3 0" />
      <Path d="M47.62 23.65a1.1 1.1 0 1 1-.52-2.14l3.28-.8a21.9 21.9 0 0 0-32.07 22.34 1.1 1.1 0 0 1-2.18.3 24.1 24.1 0 0 1 34.81-24.82l.06.03-1.01-2.59a1.1 1.1 0 1 1 2.06-.8l2.14 5.53a1.1 1.1 0 0 1-.74 1.53Z" />
      <Path d="m29.06 61.47-.06-.03 1.01 2.59a1.1 1.1 0 0 1-2.06.8l-2.14-5.53a1.1 1.1 0 0 1 .74-1.53l5.83-1.42a1.1 1.1 0 0 1 .52 2.14l-3.28.8a21.9 21.9 0 0 0 32.07-22.34 1.1 1.1 0 1 1 2.18-.3 24.1 24.1 0 0 1-34.81 24.82" />
    </Svg>
  )
}
