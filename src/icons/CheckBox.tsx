import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  checked?: boolean
  checkedColor?: ColorValue
  uncheckedColor?: ColorValue
  testID: string
}

export default function CheckBox({
  checked = false,
  checkedColor = Colors.accent,
  uncheckedColor = Colors.gray3,
  testID,
}: Props) {
  return checked ? (
    <Svg width={18} height={18} fill="none" testID={`${testID}/checked`}>
      <Path
        d="M4.7 1.1h8.6a3.6 3.6 0 0 1 3.6 3.6v8.6a3.6 3.6 0 0 1-3.6 3.6H4.7a3.6 3.6 0 0 1-3.6-3.6V4.7a3.6 3.6 0 0 1 3.6-3.6m0 1.6a2 2 0 0 0-2 2v8.6a2 2 0 0 0 2 2h8.6a2 2 0 0 0 2-2V4.7a2 2 0 0 0-2-2Zm3.28 7.84 4.03-4.38a.8.8 0 1 1 1.18 1.08l-4.6 5-.02.03a.8.8 0 0 1-1.14 0l-2.5-2.5a.8.8 0 1 1 1.14-1.14Z"
        fill={checkedColor}
      />
    </Svg>
  ) : (
    <Svg width={18} height={18} fill="none" testID={`${testID}/unchecked`}>
      <Path
        d="M13.3 1.1a3.6 3.6 0 0 1 3.6 3.6v8.6a3.6 3.6 0 0 1-3.6 3.6H4.7a3.6 3.6 0 0 1-3.6-3.6V4.7a3.6 3.6 0 0 1 3.6-3.6ZM2.7 4.7v8.6a2 2 0 0 0 2 2h8.6a2 2 0 0 0 2-2V4.7a2 2 0 0 0-2-2H4.7a2 2 0 0 0-2 2"
        fill={uncheckedColor}
      />
    </Svg>
  )
}
