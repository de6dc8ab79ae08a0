import type { TextInputChangeEvent } from 'react-native'

const isMark = (character = '') => /\D/.test(character)

/**
 * Keeps the caret at its digit while an amount is written anew. Browsers put it at the end of a text that becomes
 * another one than was typed, and the next digit would go there.
 */
export function keepCaret({ target }: TextInputChangeEvent) {
  const field = target as unknown as HTMLInputElement
  const typed = field.value
  const behind = typed.slice(field.selectionEnd ?? typed.length)
  queueMicrotask(() => {
    const { value } = field
    if (!behind || value === typed) return
    let caret = value.length
    for (let digits = behind.replace(/\D/g, '').length; digits > 0 && caret > 0; caret--) {
      if (!isMark(value[caret - 1])) digits--
    }
    if (isMark(behind[0]) && isMark(value[caret - 1])) caret--
    field.setSelectionRange(caret, caret)
  })
}
