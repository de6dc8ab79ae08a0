import { StyleSheet, View } from 'react-native'
import CTextInput, { type TextInputProps } from 'src/components/TextInput'
import Search from 'src/icons/Search'
import { Colors } from 'src/styles/colors'

export default function SearchInput({ style, ...inputProps }: TextInputProps) {
  return (
    <View style={[styles.frame, style]}>
      <View style={styles.icon}>
        <Search />
      </View>
      <CTextInput
        accessibilityLabel={inputProps.placeholder}
        {...inputProps}
        inputStyle={styles.input}
        testID="SearchInput"
      />
    </View>
  )
}

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 36,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: Colors.gray2,
    paddingRight: 8,
  },
  icon: { marginLeft: 17, marginRight: 13 },
  // Padded by 6 points, and by 6 more that reach beyond the frame: high enough for a finger.
  input: { paddingVertical: 12, marginVertical: -6 },
})
