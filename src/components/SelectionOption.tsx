import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import RadioButton from 'src/icons/RadioButton'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props<T> {
  text: string
  isSelected: boolean
  /** Handed back when the row is pressed. */
  data: T
  onSelect: (text: string, data: T) => void
  testID?: string
  hideCheckboxes?: boolean
}

/** One row of a single choice. */
export default function SelectionOption<T>({
  text,
  isSelected,
  data,
  onSelect,
  testID,
  hideCheckboxes = false,
}: Props<T>) {
  return (
    <Touchable
      onPress={() => onSelect(text, data)}
      style={ringInside}
      testID={testID}
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
    >
      <View style={styles.row}>
        {!hideCheckboxes && (
          <View style={styles.radioButton}>
            <RadioButton selected={isSelected} />
          </View>
        )}
        <Text style={styles.text} numberOfLines={1}>
          {text}
        </Text>
      </View>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginLeft: Spacing.Regular16,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: Colors.gray2,
  },
  radioButton: { marginRight: Spacing.Regular16 },
  text: { ...typeScale.bodyMedium, flex: 1, marginRight: Spacing.Regular16 },
})
