import type {
  ComputedParam,
  FiatAccountFormSchema,
  FieldValues,
  FormFieldParam,
  ImplicitParam,
  Param,
} from 'src/fiatconnect/account/types'

const isFormFieldParam = (param: Param): param is FormFieldParam => 'keyboardType' in param
const isImplicitParam = (param: Param): param is ImplicitParam => 'value' in param
const isComputedParam = (param: Param): param is ComputedParam => 'computeValue' in param

/** Every field, shown or not, with what it makes of the typed texts. */
export function checkFields(schema: FiatAccountFormSchema, typed: FieldValues) {
  const fields = Object.values(schema).filter(isFormFieldParam)
  const values: FieldValues = Object.fromEntries(
    fields.map(({ name, format = (text) => text }) => [name, format(typed[name] ?? '')])
  )
  return fields.map((field) => {
    const value = values[field.name]!
    const isShown = field.isVisible?.(values) ?? true
    return { field, value, isShown, ...field.validate(value.trim(), values) }
  })
}

/** The account as its provider gets it. */
export function buildAccountData(schema: FiatAccountFormSchema, typed: FieldValues) {
  const params = Object.values(schema)
  const data: FieldValues = {}
  for (const { field, value } of checkFields(schema, typed)) data[field.name] = value
  for (const { name, value } of params.filter(isImplicitParam)) data[name] = value
  for (const { name, computeValue } of params.filter(isComputedParam))
    data[name] = computeValue(data)
  return data
}
