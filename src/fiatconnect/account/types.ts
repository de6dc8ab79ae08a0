/** By the names of the parameters. */
export type FieldValues = Record<string, string>

/** What the user fills in. */
export interface FormFieldParam {
  name: string
  label?: string
  placeholderText: string
  keyboardType: 'default' | 'number-pad' | 'phone-pad'
  validate: (value: string, all: FieldValues) => { isValid: boolean; errorMessage?: string }
  /** Gives what to hold in place of what was typed. */
  format?: (value: string) => string
  /**
   * Gives what the provider gets, where the user may write it in several ways; null when it is none of them. The field
   * shows it in place of what was typed.
   */
  read?: (value: string, all: FieldValues) => string | null
  /** For a choice whose values are the protocol's words. */
  labels?: Record<string, string>
  infoDialog?: { title: string; actionText: string; body: string }
  isVisible?: (all: FieldValues) => boolean
}

/** What the app knows by itself. */
export interface ImplicitParam {
  name: string
  value: string
}

/** What follows from the parameters before it. */
export interface ComputedParam {
  name: string
  computeValue: (soFar: FieldValues) => string
}

export type Param = FormFieldParam | ImplicitParam | ComputedParam

/** By name, in the order of the form and of the record that the provider gets. */
export type FiatAccountFormSchema = Record<string, Param>
