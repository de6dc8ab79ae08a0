import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function MagicWand({ size = 24, color = Colors.successDark }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M23.1 5.2c-2.7.62-3.28 1.2-3.9 3.9-.62-2.7-1.2-3.28-3.9-3.9 2.7-.62 3.28-1.2 3.9-3.9.62 2.7 1.2 3.28 3.9 3.9M9.3 1.9c.43 1.85.85 2.27 2.7 2.7-1.85.43-2.27.85-2.7 2.7-.43-1.85-.85-2.27-2.7-2.7 1.85-.43 2.27-.85 2.7-2.7m2.23 6.61a2.2 2.2 0 0 1 3.11 0l.85.85a2.2 2.2 0 0 1 0 3.11l-9.9 9.9a2.2 2.2 0 0 1-3.11 0l-.85-.85a2.2 2.2 0 0 1 0-3.11Zm1.48 3.89 1.2-1.2a.4.4 0 0 0 0-.56l-.85-.85a.4.4 0 0 0-.56 0l-1.2 1.2Zm9.29 2.4c-1.85.43-2.27.85-2.7 2.7-.43-1.85-.85-2.27-2.7-2.7 1.85-.43 2.27-.85 2.7-2.7.43 1.85.85 2.27 2.7 2.7m-11.98-2.54L2.9 19.69a.4.4 0 0 0 0 .56l.85.85a.4.4 0 0 0 .56 0l7.43-7.42Z"
        fill={color}
      />
    </Svg>
  )
}
