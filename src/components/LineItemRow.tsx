import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title?: ReactNode
  /** Drawn right after the title, such as an information button. */
  titleIcon?: ReactNode
  amount?: ReactNode
  isLoading?: boolean
  hasError?: boolean
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  testID?: string
}

/** One line of a summary: what it is on the left, how much on the right. */
export default function LineItemRow({
  title,
  titleIcon,
  amount,
  isLoading,
  hasError,
  style,
  textStyle,
  testID = '',
}: Props) {
  const text = [styles.text, textStyle]
  return (
    <View style={[styles.row, style]}>
      <View style={styles.description}>
        <Text style={[text, styles.title]} testID={`LineItemRowTitle/${testID}`}>
          {title}
        </Text>
        {titleIcon}
      </View>
      {!!amount && (
        <Text style={[styles.amount, text]} testID={`LineItemRow/${testID}`}>
          {amount}
        </Text>
      )}
      {hasError && (
        <Text style={[styles.amount, text]} testID={`LineItemRow/${testID}`}>
          ---
        </Text>
      )}
      {isLoading && (
        <View style={styles.loading} testID="LineItemLoading">
          <ActivityIndicator />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    marginVertical: 5,
  },
  description: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Tiny4,
    marginRight: 5,
    maxWidth: '100%',
  },
  title: { flexShrink: 1 },
  // Stays on the right when it has to move to a line of its own.
  amount: { marginLeft: 'auto', textAlign: 'right' },
  text: { ...typeScale.labelMedium, color: Colors.black },
  loading: { marginLeft: 'auto', alignSelf: 'center', transform: [{ scale: 0.7 }] },
})
