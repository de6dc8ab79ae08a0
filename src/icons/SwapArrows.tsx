import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
  testID?: string
}

function SwapArrows({ size = 24, color = Colors.black, testID }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID={testID} fill="none">
      <Path
        d="M7.32 4.52a.4.4 0 0 1 .56 0l4 4a.4.4 0 1 1-.56.56L8 5.77V19.2a.4.4 0 0 1-.8 0V5.77L3.88 9.08a.4.4 0 0 1-.56-.56Zm8.8 14.96-4-4a.4.4 0 1 1 .56-.56L16 18.23V4.8a.4.4 0 0 1 .8 0v13.43l3.32-3.31a.4.4 0 0 1 .56.56l-4 4a.4.4 0 0 1-.56 0"
        fill={color}
        stroke={color}
        strokeLinejoin="round"
      />
    </Svg>
  )
}

export default memo(SwapArrows)
