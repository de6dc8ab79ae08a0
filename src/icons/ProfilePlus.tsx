import { memo } from 'react'
import Svg, { Path, type SvgProps } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

function ProfilePlus(props: SvgProps) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none" {...props}>
      <Path
        d="M10.61 7.63a4.49 4.49 0 0 1 8.98 0 4.49 4.49 0 0 1-8.98 0m1.8 0a2.69 2.69 0 0 0 5.38 0 2.69 2.69 0 0 0-5.38 0M5.6 13.64a.9.9 0 0 1-1.8 0v-1.9H1.9a.9.9 0 0 1 0-1.8h1.9v-1.9a.9.9 0 1 1 1.8 0v1.9h1.9a.9.9 0 0 1 0 1.8H5.6Zm16.49 7.22H8.11a.9.9 0 0 1-.9-.9c0-4.74 3.52-6.61 7.89-6.61s7.89 1.87 7.89 6.61a.9.9 0 0 1-.9.9m-.96-1.8c-.43-3.14-3.26-3.91-6.03-3.91s-5.6.77-6.03 3.91Z"
        fill={Colors.black}
      />
    </Svg>
  )
}

export default memo(ProfilePlus)
