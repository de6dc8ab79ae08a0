import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

export default function Social() {
  return (
    <Svg width={20} height={14} fill="none">
      <Path
        d="M4 3.75a2.9 2.9 0 0 1 5.8 0 2.9 2.9 0 0 1-5.8 0m7.31 2.43-.07-.05a4.94 4.94 0 0 0 .22-.45 2.4 2.4 0 1 0 0-3.85 4.94 4.94 0 0 0-.22-.46l.07-.05a2.9 2.9 0 1 1 0 4.86M4.5 3.75a2.4 2.4 0 0 0 4.8 0 2.4 2.4 0 0 0-4.8 0m7.57 9.36H1.73a.25.25 0 0 1-.25-.25c0-3.29 2.47-4.46 5.42-4.46s5.42 1.17 5.42 4.46a.25.25 0 0 1-.25.25m6 0h-3.72a3.62 3.62 0 0 0 .01-.5h3.45c-.12-2.73-2.23-3.66-4.68-3.71l-.08-.09a5.65 5.65 0 0 0-.36-.41h.21c2.95 0 5.42 1.17 5.42 4.46a.25.25 0 0 1-.25.25m-6.26-.5C11.69 9.78 9.42 8.9 6.9 8.9s-4.79.88-4.91 3.71Z"
        fill={Colors.black}
        stroke={Colors.black}
        strokeLinejoin="round"
      />
    </Svg>
  )
}
