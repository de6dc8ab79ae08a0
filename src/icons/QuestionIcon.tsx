import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
}

export default function QuestionIcon({ color = Colors.black }: Props) {
  return (
    <Svg width={9} height={15} viewBox="0 0 9 15" fill="none">
      <Path
        d="M.53 3.57a4.06 4.06 0 1 1 7.03 3.66 6.1 6.1 0 0 1-1.4 1.17c-.65.42-.81.58-.81 1.42a.9.9 0 0 1-1.8 0c0-1.21.35-2.07 1.36-2.75.9-.61 1.75-1.09 1.8-2.35a2.26 2.26 0 0 0-4.44-.68.9.9 0 0 1-1.74-.47m3.11 8.91a1.15 1.15 0 0 1 1.62 1.63 1.15 1.15 0 0 1-1.62-1.63"
        fill={color}
      />
    </Svg>
  )
}
