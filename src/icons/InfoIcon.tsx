import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'
import { getSizing } from 'src/styles/getSizing'

interface Props {
  /** At the usual font size; the icon grows with the device's font, up to 28 points. */
  size?: number
  /** Drawn as it is. */
  scaledSize?: number
  color?: ColorValue
  testID?: string
}

function InfoIcon({
  size = 16,
  scaledSize = getSizing(28, size),
  color = Colors.black,
  testID,
}: Props) {
  return (
    <Svg
      width={scaledSize}
      height={scaledSize}
      viewBox="0 0 16 16"
      fill="none"
      stroke={color}
      strokeWidth={1.25}
      strokeLinecap="round"
      testID={testID}
    >
      <Circle cx={8} cy={8} r={6.6} />
      <Path d="M8 7.4V11.1M8 4.9V5" />
    </Svg>
  )
}

export default memo(InfoIcon)
