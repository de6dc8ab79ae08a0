import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
}

export default function CopyIcon({ color = Colors.accent }: Props) {
  return (
    <Svg width={16} height={18} fill="none">
      <Path
        d="M9 0a2.8 2.8 0 0 1 2.8 2.8v.3h-1.6v-.3A1.2 1.2 0 0 0 9 1.6H2.8a1.2 1.2 0 0 0-1.2 1.2V11a1.2 1.2 0 0 0 1.2 1.2h.3v1.6h-.3A2.8 2.8 0 0 1 0 11V2.8A2.8 2.8 0 0 1 2.8 0Zm4.2 4.2A2.8 2.8 0 0 1 16 7v8.2a2.8 2.8 0 0 1-2.8 2.8H7a2.8 2.8 0 0 1-2.8-2.8V7A2.8 2.8 0 0 1 7 4.2ZM5.8 7v8.2A1.2 1.2 0 0 0 7 16.4h6.2a1.2 1.2 0 0 0 1.2-1.2V7a1.2 1.2 0 0 0-1.2-1.2H7A1.2 1.2 0 0 0 5.8 7"
        fill={color}
      />
    </Svg>
  )
}
