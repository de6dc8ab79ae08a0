type Facility = typeof import('./backButton')

/**
 * The browser's back button does what Android's does. It only ever moves along the page's history, so
 * the app keeps one entry of its own at the end of that, which a press uses up.
 */
const OURS = 'wallet'
const handlers: (() => boolean)[] = []
let wantsToLeave = false

function addEntry() {
  if (history.state !== OURS) history.pushState(OURS, '')
}

/** Browsers skip entries that a page adds by itself, so this waits for the user's next touch. */
function addEntryOnTouch() {
  addEventListener('pointerdown', addEntry, { capture: true, once: true })
  addEventListener('keydown', addEntry, { capture: true, once: true })
}

addEventListener('popstate', () => {
  if (history.state === OURS) return // the forward button
  wantsToLeave = false
  const isHandled = handlers.toReversed().some((handler) => handler())
  if (isHandled && !wantsToLeave) {
    addEntry()
  } else {
    // Where there is no page to go back to, the app stays.
    addEntryOnTouch()
    history.back()
  }
})
addEntryOnTouch()

export const backButton: Facility['backButton'] = {
  addHandler(handler) {
    handlers.push(handler)
    return { remove: () => void handlers.splice(handlers.indexOf(handler), 1) }
  },
  exitApp() {
    wantsToLeave = true
    if (history.state === OURS) history.go(-2)
  },
}
