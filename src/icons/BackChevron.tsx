import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  height?: number
  color?: ColorValue
}

const defaultProps = { height: 16, color: Colors.black }

export default function BackChevron({
  height = defaultProps.height,
  color = defaultProps.color,
}: Props) {
  return (
    <Svg width={height / 2} height={height} viewBox="0 0 8 16" testID="BackChevron" fill="none">
      <Path
        d="m2.79 8 4.53 4.71a1 1 0 1 1-1.44 1.38l-5.2-5.4a1 1 0 0 1 0-1.38l5.2-5.4a1 1 0 0 1 1.44 1.38Z"
        fill={color}
        fillRule="evenodd"
      />
    </Svg>
  )
}

/** For callers that merge them into defaults of their own; React itself no longer reads them. */
BackChevron.defaultProps = defaultProps
