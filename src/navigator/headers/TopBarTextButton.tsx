import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import Text from 'src/components/Text'
import TopBarButton, { type TopBarButtonProps } from 'src/navigator/headers/TopBarButton'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

type Props = TopBarButtonProps & {
  title: string
  titleStyle?: StyleProp<TextStyle>
}

export default function TopBarTextButton({ title, titleStyle, ...buttonProps }: Props) {
  return (
    <TopBarButton {...buttonProps}>
      <Text style={[styles.title, titleStyle]} allowFontScaling={false}>
        {title}
      </Text>
    </TopBarButton>
  )
}

const styles = StyleSheet.create({
  title: { ...typeScale.bodyMedium, color: Colors.accent },
})
