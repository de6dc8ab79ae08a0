import type { ColorValue } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  /** Colour of the dot that says there is something new; without it there is none. */
  notificationMark?: ColorValue
}

export default function NotificationBellIcon({ size = 24, notificationMark }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M19.1 9.6v2.8a3.06 3.06 0 0 0 .52 1.79 7.31 7.31 0 0 0 .17.25l.19.26c.51.72.93 1.31.66 2.25a2 2 0 0 1-1.94 1.45H5.32a2 2 0 0 1-1.79-2.96 10.41 10.41 0 0 1 .49-.74l.19-.26a3.52 3.52 0 0 0 .62-1.3 3.59 3.59 0 0 0 .07-.74V9.6a7.1 7.1 0 0 1 14.2 0m-12.4 0v2.8a5.01 5.01 0 0 1-1.01 3.08 17.46 17.46 0 0 0-.6.85.2.2 0 0 0 .19.27H18.7a.2.2 0 0 0 .21-.27c-.4-.65-.9-1.2-1.2-1.9a4.9 4.9 0 0 1-.41-2.03V9.6a5.3 5.3 0 1 0-10.6 0m4.31 10.7a2.2 2.2 0 0 0 2.69-.57.9.9 0 0 1 1.4 1.14 4 4 0 0 1-6.2 0 .9.9 0 0 1 1.4-1.14 2.18 2.18 0 0 0 .71.57"
        fill={Colors.black}
      />
      {!!notificationMark && <Circle cx={18} cy={6} r={4} fill={notificationMark} />}
    </Svg>
  )
}
