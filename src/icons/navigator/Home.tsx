import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
  size: number
}

export default function NavigatorHome({ color, size }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 20 20" fill="none">
      <Path
        d="M8.06 2.54a2.77 2.77 0 0 1 3.88.01l5.7 5.49a.77.77 0 0 1-1.07 1.13v6.13a2.98 2.98 0 0 1-2.97 2.97H6.4a2.98 2.98 0 0 1-2.98-2.97V9.17a.77.77 0 0 1-1.06-1.13Zm6.97 5.13-4.17-4.02a1.23 1.23 0 0 0-1.72.01L4.97 7.67v7.63a1.43 1.43 0 0 0 1.43 1.43h.73V13.4a1.98 1.98 0 0 1 1.97-1.97h1.8a1.98 1.98 0 0 1 1.98 1.97v3.33h.72a1.43 1.43 0 0 0 1.43-1.43Zm-3.71 9.06V13.4a.43.43 0 0 0-.42-.43H9.1a.43.43 0 0 0-.42.43v3.33Z"
        fill={color}
      />
    </Svg>
  )
}
