import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
  size: number
}

export default function NavigatorWallet({ color, size }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 20 20" fill="none">
      <Path
        d="M17.18 6.63H18a.78.78 0 0 1 .77.77v6.2a.78.78 0 0 1-.77.78h-.82v.22a2.98 2.98 0 0 1-2.98 2.97H4.4a2.98 2.98 0 0 1-2.97-2.97V6.4A2.97 2.97 0 0 1 4.4 3.42h9.8a2.97 2.97 0 0 1 2.98 2.98Zm-1.55 0V6.4a1.43 1.43 0 0 0-1.43-1.43H4.4A1.43 1.43 0 0 0 2.98 6.4v8.2a1.43 1.43 0 0 0 1.42 1.42h9.8a1.43 1.43 0 0 0 1.43-1.42v-.22H13.4a3.88 3.88 0 1 1 0-7.75ZM13.4 8.18a2.33 2.33 0 1 0 0 4.64h3.83V8.18Zm-.44 1.58a1.05 1.05 0 0 1 1.48 1.48 1.05 1.05 0 0 1-1.48-1.48"
        fill={color}
      />
    </Svg>
  )
}
