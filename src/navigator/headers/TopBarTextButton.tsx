import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native'
import Touchable from 'src/components/Touchable'
import { pressHandler, type TopBarButtonProps } from 'src/navigator/headers/topBarButton'
import Colors from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop } from 'src/styles/styles'

interface Props extends TopBarButtonProps {
  title: string
  titleStyle?: StyleProp<TextStyle>
}

export default function TopBarTextButton({
  title,
  titleStyle,
  disabled,
  testID,
  style,
  ...press
}: Props) {
  return (
    <Touchable
      borderless
      hitSlop={iconHitslop}
      disabled={disabled}
      testID={testID}
      style={style}
      onPress={pressHandler(press)}
    >
      <Text style={[styles.title, titleStyle]} allowFontScaling={false}>
        {title}
      </Text>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  title: { ...typeScale.bodyMedium, color: Colors.accent },
})
