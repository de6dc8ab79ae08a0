/*
 * Sets a text input on an underline; style goes to the wrapper around both, the other props to the
 * input, where they win over the two defaults.
 */
import { View } from 'react-native'
import FormUnderline from 'src/components/FormUnderline'
import CTextInput, { type TextInputProps } from 'src/components/TextInput'
import { Colors } from 'src/styles/colors'

export default function FormTextInput({ style, ...inputProps }: TextInputProps) {
  return (
    <View style={style}>
      <CTextInput
        placeholderTextColor={Colors.gray3}
        underlineColorAndroid="transparent"
        {...inputProps}
      />
      <FormUnderline />
    </View>
  )
}
