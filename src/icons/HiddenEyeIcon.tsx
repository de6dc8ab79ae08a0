import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import Colors from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function HiddenEyeIcon({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID="HiddenEyeIcon" fill="none">
      <Path
        d="m4.28 3.72 16 16a.4.4 0 1 1-.56.56l-16-16a.4.4 0 1 1 .56-.56m14.39 11.55A11.7 11.7 0 0 0 21.15 12c-2.2-4.25-6.61-6.77-11.4-5.64L9.1 5.7a10.55 10.55 0 0 1 8.79 1.39 12.24 12.24 0 0 1 4.07 4.73.4.4 0 0 1 0 .36 12.54 12.54 0 0 1-2.72 3.66ZM4.76 8.16l.57.57A11.7 11.7 0 0 0 2.85 12c2.2 4.25 6.61 6.77 11.4 5.64l.65.66a10.55 10.55 0 0 1-8.79-1.39 12.24 12.24 0 0 1-4.07-4.73.4.4 0 0 1 0-.36 12.54 12.54 0 0 1 2.72-3.66M13.2 9.8l-1.11-1.1a3.3 3.3 0 0 1 3.21 3.2l-1.1-1.1a2.51 2.51 0 0 0-1-1m-4.5 2.3 1.1 1.1a2.51 2.51 0 0 0 1 1l1.11 1.1a3.3 3.3 0 0 1-3.21-3.2"
        fill={color}
        stroke={color}
        strokeLinejoin="round"
      />
    </Svg>
  )
}
