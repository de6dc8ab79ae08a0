import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
}

export default function AppleIcon({ color = Colors.black }: Props) {
  return (
    <Svg width={32} height={32} viewBox="0 0 32 32" fill="none">
      <Path
        d="M21.08 2.7c.16 1.46-.39 2.95-1.32 4.06-.9 1.08-2.33 1.92-3.77 1.8-.19-1.4.43-2.88 1.35-3.93.89-1.04 2.36-1.87 3.74-1.93m4.64 8.67c-.12.07-2.78 1.61-2.75 4.83.04 3.86 3.37 5.14 3.41 5.15a13.83 13.83 0 0 1-1.76 3.62c-.92 1.35-2.07 3.1-3.9 3.13-.7.01-1.34-.2-1.97-.48-.73-.31-1.42-.53-2.22-.53-1.96 0-2.56.98-4.18 1.05-1.78.06-3.12-1.93-4.01-3.22C6 21.54 4.56 15.87 6.72 12.1c1.08-1.88 3.08-3.16 5.26-3.19.92-.03 1.79.32 2.63.65.49.19 1.03.45 1.57.45.5 0 1.01-.25 1.47-.43 1.09-.43 2.22-.82 3.42-.73 1.87.13 3.57.94 4.65 2.52"
        fill={color}
      />
    </Svg>
  )
}
