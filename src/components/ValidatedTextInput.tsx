import type { ComponentType } from 'react'
import CTextInput, { type TextInputProps } from 'src/components/TextInput'
import { ValidatorKind, type ValidatorSettings, validateInput } from 'src/components/validateInput'

interface Props extends TextInputProps, ValidatorSettings {
  InputComponent?: ComponentType<TextInputProps>
  value: string
}

/** A field whose every change is cleaned before its owner sees it. */
export default function ValidatedTextInput({
  InputComponent = CTextInput,
  onChangeText,
  ...props
}: Props) {
  const handleChangeText = (text: string) => {
    const cleaned = validateInput(text, props)
    if (cleaned !== props.value) {
      onChangeText?.(cleaned)
    }
  }
  return <InputComponent maxLength={maxLength(props)} {...props} onChangeText={handleChangeText} />
}

function maxLength({
  validator,
  numberOfDecimals,
  decimalSeparator = '.',
  value,
}: Props): number | undefined {
  if (validator !== ValidatorKind.Decimal || !numberOfDecimals) {
    return undefined
  }
  const position = value.indexOf(decimalSeparator)
  return position === -1 ? undefined : position + numberOfDecimals + 1
}
