import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

/** An envelope with a check mark. */
export default function EnvelopeIcon({ color = Colors.black }: { color?: ColorValue }) {
  return (
    <Svg width={18} height={15} viewBox="0 0 18 15" fill="none">
      <Path
        d="M7.5 12.25H2.25a1.5 1.5 0 0 1-1.5-1.5v-8.5a1.5 1.5 0 0 1 1.5-1.5h12a1.5 1.5 0 0 1 1.5 1.5V6.5M1.25 2l7 4.75 7-4.75M10.5 12l2.25 2.25 4.5-4.5"
        stroke={color}
        strokeWidth={1.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}
