import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { TextInputChangeEvent } from 'react-native'

/**
 * What a browser needs where the app writes anew what was typed, as it groups the digits of an amount. An input
 * method that finds its text changed would put in all of it again, so it finishes first. What the browser's undo makes
 * of such a text nobody has ever typed. And the Delete key takes digits, no marks.
 */
export function useTyping(
  value: string,
  onChangeText: ((text: string) => void) | undefined,
  isRewritten: boolean
) {
  const [composed, setComposed] = useState<{ text: string; isWhole?: boolean }>()
  const isHeldBack = useRef(false)
  const report = useEffectEvent((text: string) => onChangeText?.(text))

  useEffect(() => {
    if (!composed?.isWhole) return
    setComposed(undefined)
    report(composed.text)
  }, [composed])

  if (!isRewritten) return { value, onChangeText }
  return {
    value: composed?.text ?? value,
    onChange: ({ nativeEvent, target }: TextInputChangeEvent) => {
      const { inputType = '', isComposing } = nativeEvent as unknown as InputEvent
      const field = target as unknown as HTMLInputElement
      const isMarkDeleted =
        inputType === 'deleteContentForward' && digitsIn(field.value) === digitsIn(value)
      isHeldBack.current = isComposing || inputType.startsWith('history') || isMarkDeleted
      if (!isComposing) return keepCaret(field)
      if (!composed) {
        const finish = () => setComposed({ text: field.value, isWhole: true })
        field.addEventListener('compositionend', finish, { once: true })
      }
      setComposed({ text: field.value })
    },
    onChangeText: (text: string) => {
      if (!isHeldBack.current) onChangeText?.(text)
    },
  }
}

const digitsIn = (text: string) => text.replace(/\D/g, '')

/**
 * Keeps the caret at its digit while an amount is written anew. Browsers put it at the end of a text that becomes
 * another one than was typed, and the next digit would go there.
 */
function keepCaret(field: HTMLInputElement) {
  const typed = field.value
  const caret = field.selectionEnd ?? typed.length
  const digitsBehind = digitsIn(typed.slice(caret)).length
  // Between a digit and a mark it stays before the mark.
  const mark = /^\d\D/.test(typed.slice(caret - 1)) ? '\\D?' : ''
  queueMicrotask(() => {
    const { value } = field
    if (caret === typed.length || value === typed) return
    const place = value.search(new RegExp(`${mark}(\\d\\D*){${digitsBehind}}$`))
    field.setSelectionRange(place, place)
  })
}
