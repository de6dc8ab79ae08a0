// The keyboard that a field raises when it gets the focus, and what the app is told of it.
import { later } from './eventLoop'
import { fire } from './events'
import { isAndroid } from './link'
import { emit } from './runtime'
import { isShown, propsOf, screen } from './screen'
import type { View } from './types'
import { INSETS, WINDOW } from './window'

/** With its bar of suggestions, and what the phone's own bar takes below. */
const HEIGHT = isAndroid ? 300 : INSETS.bottom ? 346 : 260
const SLIDES_MS = 250
/** iPhones show these without a return key. */
const PADS = ['number-pad', 'decimal-pad', 'phone-pad', 'numeric']

let focused: number | undefined
let isUp = false

export const isFocused = ({ tag }: View) => tag === focused
export const isField = ({ kind, props }: View) =>
  kind.includes('TextInput') && props.editable !== false
/** Where in the window the keyboard begins, or the window ends without it. */
export const keyboardTop = () => WINDOW.height - (isUp ? HEIGHT : 0)

export const focusedField = () => screen.mounted.get(focused ?? 0)?.view

function tellIphone(phase: 'Show' | 'Hide') {
  const { width, height } = WINDOW
  const [up, down] = [height - HEIGHT, height].map((screenY) => ({
    screenX: 0,
    screenY,
    width,
    height: HEIGHT,
  }))
  const [startCoordinates, endCoordinates] = isUp ? [down, up] : [up, down]
  const duration = SLIDES_MS
  const event = { startCoordinates, endCoordinates, duration, easing: 'keyboard' }
  for (const name of ['ChangeFrame', phase]) emit(`keyboardWill${name}`, event)
  later(() => {
    for (const name of ['ChangeFrame', phase]) emit(`keyboardDid${name}`, event)
  }, SLIDES_MS)
}

/** The window keeps its height, for the app draws from edge to edge. */
function tellAndroid(phase: 'Show' | 'Hide') {
  const height = isUp ? HEIGHT - INSETS.bottom : 0
  const endCoordinates = { screenX: 0, screenY: keyboardTop(), width: WINDOW.width, height }
  emit(`keyboardDid${phase}`, { endCoordinates, duration: 0, easing: 'keyboard' })
}

function slide(up: boolean) {
  if (isUp === up) return
  isUp = up
  ;(isAndroid ? tellAndroid : tellIphone)(up ? 'Show' : 'Hide')
}

function moveFocus(next?: View) {
  const field = focusedField()
  focused = next?.tag
  if (field) {
    fire(field, 'topEndEditing', { text: propsOf(field).text ?? '' })
    fire(field, 'topBlur')
  }
  if (next) fire(next, 'topFocus')
}

export function focus(field: View) {
  if (!isFocused(field)) moveFocus(field)
  if (field.props.showSoftInputOnFocus !== false) slide(true)
}

export function leaveField() {
  if (focused === undefined) return
  moveFocus()
  slide(false)
}

/** To be called after a drawing: a field that no longer shows loses the focus. */
export function checkFocus() {
  const field = focusedField()
  if (!field || !isShown(field)) leaveField()
}

/** Android's back button closes it; iPhones have its return key alone, and that not always. */
export function closeKeyboard() {
  const field = focusedField()
  if (!isUp || !field) return false
  if (isAndroid) {
    slide(false)
    return true
  }
  if (field.props.multiline || PADS.includes(field.props.keyboardType)) {
    return 'this keyboard has no key that closes it'
  }
  fire(field, 'topSubmitEditing', { text: propsOf(field).text ?? '' }, true)
  if (field.props.submitBehavior !== 'submit') leaveField()
  return true
}
