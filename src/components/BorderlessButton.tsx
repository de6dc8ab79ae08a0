import type { ReactNode } from 'react'
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'
import Text from 'src/components/Text'
import Touchable, { type TouchableProps } from 'src/components/Touchable'

export interface BorderlessButtonProps extends Omit<TouchableProps, 'children' | 'style'> {
  /** The label's style. */
  style?: StyleProp<TextStyle>
  containerStyle?: StyleProp<ViewStyle>
  children?: ReactNode
  notScaleFont?: boolean
}

export default function BorderlessButton({
  style,
  containerStyle,
  children,
  notScaleFont = false,
  ...touchableProps
}: BorderlessButtonProps) {
  return (
    <Touchable hitSlop={textHitSlop} style={containerStyle} {...touchableProps} borderless>
      <Text style={style} allowFontScaling={!notScaleFont}>
        {children}
      </Text>
    </Touchable>
  )
}

/** Brings a line of text to a touch area 44 points high. */
const textHitSlop = { top: 12, right: 12, bottom: 12, left: 12 }
