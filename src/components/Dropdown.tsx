/*
 * Shows a row with the current label and, while it is open, the options below it in the normal
 * layout. A press on the row flips isOpen; a press on an option stores its label, closes the list
 * and hands the value to the owner. The row's text is the owner's shownLabel if there is one, else
 * the stored label, so the same component works with or without an owner that keeps the choice.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { fieldFrame } from 'src/components/TextInputGroup'
import Touchable from 'src/components/Touchable'
import DownArrowIcon from 'src/icons/DownArrowIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props<T> {
  /**
   * Labels must differ within one list: they serve as React keys and as the end of the options'
   * test ids.
   */
  options: { value: T; label: string }[]
  onValueSelected: (value: T) => void
  /** For an owner that holds the choice; otherwise the label of the option pressed last shows. */
  shownLabel?: string
  /**
   * Read out before the selected label, as in "Currency: Euro". If one of the two is missing, the
   * colon goes too.
   */
  accessibilityLabel?: string
  testId?: string
}

/** A choice whose list pushes down what follows, so that a long one can be scrolled through. */
export default function Dropdown<T>({
  options,
  onValueSelected,
  shownLabel,
  accessibilityLabel,
  testId = 'Dropdown',
}: Props<T>) {
  const [isOpen, setIsOpen] = useState(false)
  const [pressedLabel, setPressedLabel] = useState('')
  // An owner that keeps passing "A" still sees "A" on the row after "B" was pressed, until it
  // passes the new label.
  const selectedLabel = shownLabel ?? pressedLabel
  return (
    <View testID={testId}>
      <Touchable
        onPress={() => setIsOpen(!isOpen)}
        accessibilityLabel={[accessibilityLabel, selectedLabel].filter(Boolean).join(': ')}
        accessibilityState={{ expanded: isOpen }}
        style={styles.row}
        testID={`${testId}-Touchable`}
      >
        <Text style={styles.text}>{selectedLabel}</Text>
        <DownArrowIcon
          height={24}
          color={Colors.accent}
          style={isOpen && { transform: [{ rotate: '180deg' }] }}
        />
      </Touchable>
      {isOpen && (
        <View style={styles.list}>
          {options.map(({ value, label }) => (
            <Touchable
              key={label}
              onPress={() => {
                // Pressing the option that is already chosen runs all three steps too, so the
                // owner may get the same value again.
                setPressedLabel(label)
                setIsOpen(false)
                onValueSelected(value)
              }}
              style={styles.option}
              testID={`${testId}-${label}`}
            >
              <Text style={styles.text}>{label}</Text>
            </Touchable>
          ))}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { ...fieldFrame, flexDirection: 'row', alignItems: 'center' },
  text: { ...typeScale.bodyMedium, flex: 1 },
  list: {
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 4,
    backgroundColor: Colors.white,
  },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingVertical: Spacing.Smallest8,
    paddingHorizontal: Spacing.Small12,
  },
})
