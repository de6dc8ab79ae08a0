import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
}

export default function Clipboard({ size = 24 }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M14 1.6a2.3 2.3 0 0 1 2.27 1.9h.33a3.7 3.7 0 0 1 3.7 3.7v11.1a3.7 3.7 0 0 1-3.7 3.7H7.4a3.7 3.7 0 0 1-3.7-3.7V7.2a3.7 3.7 0 0 1 3.7-3.7h.33A2.3 2.3 0 0 1 10 1.6ZM9.5 3.9v1a.5.5 0 0 0 .5.5h4a.5.5 0 0 0 .5-.5v-1a.5.5 0 0 0-.5-.5h-4a.5.5 0 0 0-.5.5M7.4 5.3a1.9 1.9 0 0 0-1.9 1.9v11.1a1.9 1.9 0 0 0 1.9 1.9h9.2a1.9 1.9 0 0 0 1.9-1.9V7.2a1.9 1.9 0 0 0-1.9-1.9h-.33A2.3 2.3 0 0 1 14 7.2h-4a2.3 2.3 0 0 1-2.27-1.9Z"
        fill={Colors.black}
      />
    </Svg>
  )
}
