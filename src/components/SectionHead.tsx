import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { contentPadding, Spacing } from 'src/styles/styles'

interface Props {
  text: string
  style?: StyleProp<ViewStyle>
}

export default function SectionHead({ text, style }: Props) {
  return (
    <View style={[styles.container, style]}>
      <Text style={styles.text} accessibilityRole="header">
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: contentPadding,
    paddingVertical: Spacing.Smallest8,
    backgroundColor: Colors.white,
  },
  text: { ...typeScale.labelSmall, fontSize: 13, lineHeight: 16, color: Colors.gray4 },
})
