import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

export default function PlusIcon() {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="M12.9 4.8v6.3h6.3a.9.9 0 0 1 0 1.8h-6.3v6.3a.9.9 0 0 1-1.8 0v-6.3H4.8a.9.9 0 0 1 0-1.8h6.3V4.8a.9.9 0 0 1 1.8 0"
        fill={Colors.black}
      />
    </Svg>
  )
}
