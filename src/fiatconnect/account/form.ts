/*
 * Turns typed texts into what a form shows, checks and sends. checkFields is the core: it formats
 * every text first, then reads, trims and validates each field with all the formatted texts at
 * hand. changeField and buildAccountData both work from its result, so what is shown, judged and
 * sent comes from one place.
 */
import type {
  ComputedParam,
  FiatAccountFormSchema,
  FieldValues,
  FormFieldParam,
  ImplicitParam,
  Param,
} from 'src/fiatconnect/account/types'
import { withoutInvisible } from 'src/utils/text'
import { typedSoFar } from 'src/utils/typedSoFar'

export const isFormFieldParam = (param: Param): param is FormFieldParam => 'keyboardType' in param
export const isImplicitParam = (param: Param): param is ImplicitParam => 'value' in param
export const isComputedParam = (param: Param): param is ComputedParam => 'computeValue' in param

/** Every field, shown or not, with what it makes of the typed texts. */
export function checkFields(schema: FiatAccountFormSchema, typed: FieldValues) {
  const fields = Object.values(schema).filter(isFormFieldParam)
  const values: FieldValues = Object.fromEntries(
    fields.map(({ name, format = (text) => text }) => [name, format(typed[name] ?? '')])
  )
  return fields.map((field) => {
    const held = values[field.name]!
    const isShown = field.isVisible?.(values) ?? true
    const read = field.read ? field.read(held, values) : held
    // A text that can't be read gives null: the field still shows what was typed, while an empty
    // string is validated and sent.
    const sent = (read ?? '').trim()
    return { field, value: read ?? held, sent, isShown, ...field.validate(sent, values) }
  })
}

/** What has been typed into all fields, after the text of one has changed. */
export function changeField(
  schema: FiatAccountFormSchema,
  typed: FieldValues,
  name: string,
  text: string
): FieldValues {
  // The input holds the shown value, which read may have rewritten, so an edit has to be worked
  // back to the raw text.
  const { field, value } = checkFields(schema, typed).find((each) => each.field.name === name)!
  const clean = withoutInvisible(text)
  return { ...typed, [name]: field.read ? typedSoFar(typed[name] ?? '', value, clean) : clean }
}

/** The account as its provider gets it. */
export function buildAccountData(schema: FiatAccountFormSchema, typed: FieldValues) {
  const params = Object.values(schema)
  const data: FieldValues = {}
  for (const { field, sent } of checkFields(schema, typed)) data[field.name] = sent
  for (const { name, value } of params.filter(isImplicitParam)) data[name] = value
  // Computed values come last, because they draw on the fields and entries already in data.
  for (const { name, computeValue } of params.filter(isComputedParam))
    data[name] = computeValue(data)
  return data
}
