import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
  testID?: string
}

function DataDown({ color = Colors.error, testID }: Props) {
  return (
    <Svg width={10} height={6} viewBox="0 0 10 6" testID={testID} fill="none">
      <Path
        d="M1.7.3h6.6a.7.7 0 0 1 .53 1.15L5.54 5.36a.7.7 0 0 1-1.08 0L1.17 1.45A.7.7 0 0 1 1.7.3"
        fill={color}
      />
    </Svg>
  )
}

export default memo(DataDown)
