import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title?: ReactNode
  /** Drawn right after the title, such as an information button. */
  titleIcon?: ReactNode
  /** Explains the title, which then is a button together with its icon. */
  onPressTitle?: () => void
  /** A text, which may have others in it. */
  amount?: ReactNode
  /** What stands at the right and isn't one text. It has to bring its own look. */
  children?: ReactNode
  isLoading?: boolean
  hasError?: boolean
  /** Without room above and below: for rows in a column that has a gap. */
  isFlush?: boolean
  /** The title takes at most 40 % of the width and the amount the rest: neither moves below the other. */
  inColumns?: boolean
  style?: StyleProp<ViewStyle>
  /** Of title and amount. */
  textStyle?: StyleProp<TextStyle>
  titleStyle?: StyleProp<TextStyle>
  testID?: string
}

/** A label at the left and its value at the right, or under it when large letters leave no room. */
export default function LineItemRow({
  title,
  titleIcon,
  onPressTitle,
  amount,
  children,
  isLoading,
  hasError,
  isFlush,
  inColumns,
  style,
  textStyle,
  titleStyle,
  testID = '',
}: Props) {
  const text = [styles.text, textStyle]
  const amountText = [styles.amount, inColumns && styles.secondColumn, text]
  const description = [styles.description, inColumns && styles.firstColumn]
  const label = (
    <>
      <Text style={[text, styles.title, titleStyle]} testID={`LineItemRowTitle/${testID}`}>
        {title}
      </Text>
      {titleIcon}
    </>
  )
  return (
    <View style={[styles.row, isFlush && styles.flush, inColumns && styles.columns, style]}>
      {onPressTitle ? (
        <Touchable onPress={onPressTitle} hitSlop={titleSlop} style={description}>
          {label}
        </Touchable>
      ) : (
        <View style={description}>{label}</View>
      )}
      {!!amount && (
        <Text style={amountText} testID={`LineItemRow/${testID}`}>
          {amount}
        </Text>
      )}
      {hasError && (
        <Text style={amountText} testID={`LineItemRow/${testID}`}>
          ---
        </Text>
      )}
      {isLoading && (
        <View style={styles.loading} testID="LineItemLoading">
          <ActivityIndicator />
        </View>
      )}
      {!!children && <View style={styles.values}>{children}</View>}
    </View>
  )
}

// A title is one line high, and a finger needs more.
const titleSlop = { top: Spacing.Small12, bottom: Spacing.Small12 }

const styles = StyleSheet.create({
  // Title and amount may each take more than one line: both begin at the top.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    columnGap: Spacing.Smallest8,
    marginVertical: 5,
  },
  flush: { marginVertical: 0 },
  description: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Tiny4,
    maxWidth: '100%',
  },
  title: { flexShrink: 1 },
  // Stays on the right when it has to move to a line of its own.
  amount: { marginLeft: 'auto', textAlign: 'right' },
  values: { marginLeft: 'auto', maxWidth: '100%' },
  text: { ...typeScale.labelMedium, color: Colors.black },
  loading: { marginLeft: 'auto', alignSelf: 'center', transform: [{ scale: 0.7 }] },
  columns: { flexWrap: 'nowrap', columnGap: 0 },
  firstColumn: { maxWidth: '40%', minWidth: textLength(60) },
  secondColumn: { maxWidth: '60%', flexShrink: 1 },
})
