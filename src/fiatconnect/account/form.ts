import type {
  ComputedParam,
  FiatAccountFormSchema,
  FieldValues,
  FormFieldParam,
  ImplicitParam,
  Param,
} from 'src/fiatconnect/account/types'
import { withoutInvisible } from 'src/utils/text'

const isFormFieldParam = (param: Param): param is FormFieldParam => 'keyboardType' in param
const isImplicitParam = (param: Param): param is ImplicitParam => 'value' in param
const isComputedParam = (param: Param): param is ComputedParam => 'computeValue' in param

/** Every field, shown or not, with what it makes of the typed texts. */
export function checkFields(schema: FiatAccountFormSchema, typed: FieldValues) {
  const fields = Object.values(schema).filter(isFormFieldParam)
  const values: FieldValues = Object.fromEntries(
    fields.map(({ name, format = (text) => text }) => [
      name,
      format(withoutInvisible(typed[name] ?? '')),
    ])
  )
  return fields.map((field) => {
    const value = values[field.name]!
    const isShown = field.isVisible?.(values) ?? true
    const read = (field.read ? (field.read(value, values) ?? '') : value).trim()
    return { field, value, read, isShown, ...field.validate(read, values) }
  })
}

/** The account as its provider gets it. */
export function buildAccountData(schema: FiatAccountFormSchema, typed: FieldValues) {
  const params = Object.values(schema)
  const data: FieldValues = {}
  for (const { field, read } of checkFields(schema, typed)) data[field.name] = read
  for (const { name, value } of params.filter(isImplicitParam)) data[name] = value
  for (const { name, computeValue } of params.filter(isComputedParam))
    data[name] = computeValue(data)
  return data
}
