import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
  testID?: string
}

function DataUp({ color = Colors.accent, testID }: Props) {
  return (
    <Svg width={10} height={6} viewBox="0 0 10 6" testID={testID} fill="none">
      <Path
        d="M1.17 4.55 4.46.64a.7.7 0 0 1 1.08 0l3.29 3.91A.7.7 0 0 1 8.3 5.7H1.7a.7.7 0 0 1-.53-1.15"
        fill={color}
      />
    </Svg>
  )
}

export default memo(DataUp)
