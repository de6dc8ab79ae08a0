import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { fieldFrame } from 'src/components/TextInputGroup'
import Touchable from 'src/components/Touchable'
import DownArrowIcon from 'src/icons/DownArrowIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props<T> {
  options: { value: T; label: string }[]
  onValueSelected: (value: T) => void
  accessibilityLabel?: string
  testId?: string
}

/** A choice whose list opens over what follows. Give it a higher place than its later neighbours. */
export default function Dropdown<T>({
  options,
  onValueSelected,
  accessibilityLabel,
  testId = 'Dropdown',
}: Props<T>) {
  const [isOpen, setIsOpen] = useState(false)
  const [selectedLabel, setSelectedLabel] = useState('')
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
                setSelectedLabel(label)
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
  text: { ...typeScale.bodyMedium, color: Colors.black, flex: 1 },
  list: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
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
