import { screen } from './screen'
import type { View } from './types'

let dispatch: (handle: unknown, type: string, event: object) => void
let hasUserActed = false

/** React's own way to take events. */
export function setDispatch(handler: typeof dispatch) {
  dispatch = handler
}
export const isByUser = () => hasUserActed

/** Called with each event before React hears of it. */
export const listeners: ((view: View, type: string, event: object) => void)[] = []

/** A view tells the app something, such as "topChange". */
export function fire(view: View, type: string, event = {}, byUser = false) {
  if (byUser) screen.drawings = []
  for (const listen of listeners) listen(view, type, event)
  hasUserActed = byUser
  try {
    dispatch(view.handle, type, { target: view.tag, ...event })
  } finally {
    hasUserActed = false
  }
}
