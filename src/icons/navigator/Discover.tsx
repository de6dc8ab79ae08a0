import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
  size: number
}

export default function NavigatorDiscover({ color, size }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 20 20" fill="none">
      <Path
        d="M1.32 10a8.68 8.68 0 0 1 17.36 0 8.68 8.68 0 0 1-17.36 0m6.82-6.88a7.12 7.12 0 0 0-5.22 6.1h3.13a11.82 11.82 0 0 1 2.09-6.1m5.81 6.1h3.13a7.13 7.13 0 0 0-5.22-6.1 11.82 11.82 0 0 1 2.09 6.1M10 3.24a10.22 10.22 0 0 0-2.4 5.98h4.8A10.22 10.22 0 0 0 10 3.24m-3.95 7.54H2.92a7.13 7.13 0 0 0 5.22 6.1 11.82 11.82 0 0 1-2.09-6.1m1.55 0a10.22 10.22 0 0 0 2.4 5.98 10.22 10.22 0 0 0 2.4-5.98Zm9.48 0h-3.13a11.82 11.82 0 0 1-2.09 6.1 7.12 7.12 0 0 0 5.22-6.1"
        fill={color}
      />
    </Svg>
  )
}
