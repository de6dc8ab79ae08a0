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
        d="M17.07 6.13h.83a.78.78 0 0 1 .78.77v6.2a.78.78 0 0 1-.78.78h-.83v.22a2.98 2.98 0 0 1-2.97 2.97H4.3a2.98 2.98 0 0 1-2.98-2.97V5.9A2.97 2.97 0 0 1 4.3 2.92h9.8a2.97 2.97 0 0 1 2.97 2.98Zm-1.54 0V5.9a1.43 1.43 0 0 0-1.43-1.43H4.3A1.43 1.43 0 0 0 2.88 5.9v8.2a1.43 1.43 0 0 0 1.42 1.42h9.8a1.43 1.43 0 0 0 1.43-1.42v-.22H13.3a3.88 3.88 0 1 1 0-7.75ZM13.3 7.67a2.33 2.33 0 1 0 0 4.65h3.83V7.67Zm-.44 1.59a1.05 1.05 0 0 1 1.48 1.48 1.05 1.05 0 0 1-1.48-1.48"
        fill={color}
      />
    </Svg>
  )
}
