import type { View } from './types'
import { nativeTitleOf } from './viewChecks'

const textOf = (view: View): string => view.props.text ?? view.children.map(textOf).join('')

/** What a test can name it by. */
export const namesOf = (view: View) =>
  [
    /^RCT(Virtual)?Text$/.test(view.kind) && textOf(view),
    nativeTitleOf(view),
    view.props.accessibilityLabel,
    view.props.testID && `#${view.props.testID}`,
  ].filter(Boolean)
