import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
  testID?: string
}

function Manage({ size = 20, color = Colors.accent, testID = 'Manage' }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 20 20" testID={testID} fill="none">
      <Path
        d="M2.25 6a3.35 3.35 0 0 1 6.7 0 3.35 3.35 0 0 1-6.7 0m1.5 0a1.85 1.85 0 0 0 3.7 0 1.85 1.85 0 0 0-3.7 0M11 5.25h6.3a.75.75 0 0 1 0 1.5H11a.75.75 0 1 1 0-1.5m.05 8.75a3.35 3.35 0 0 1 6.7 0 3.35 3.35 0 0 1-6.7 0m1.5 0a1.85 1.85 0 0 0 3.7 0 1.85 1.85 0 0 0-3.7 0m-9.85-.75H9a.75.75 0 0 1 0 1.5H2.7a.75.75 0 0 1 0-1.5"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Manage)
