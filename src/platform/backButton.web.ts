type Facility = typeof import('./backButton')

/**
 * The browser's back button does what Android's does. It only ever moves along the page's history, and skips what a
 * page adds to that by itself. So each press of the user adds an entry, which one of that button uses up.
 */
const handlers: (() => boolean)[] = []

/** Browsers keep 50 in all, and the page before the app has to stay among them. */
const MOST_ENTRIES = 10
/** A frame's pages stand in the same history, and Back would take them along unseen if nothing lay above them. */
const MOST_OVER_FRAME = 40

/** How many lie behind. The browser keeps the number with the entry, also over a reload. */
const countEntries = (): number => history.state ?? 0
let lastCount = countEntries()

/** Also for what opens at a frame's wish: presses in a frame are not felt here. */
export function addEntry() {
  const most = window.length > 0 ? MOST_OVER_FRAME : MOST_ENTRIES
  if (countEntries() < most) history.pushState(countEntries() + 1, '')
  lastCount = countEntries()
}

/**
 * For a frame that opens. Its pages outlast it in the history, where each would use up a press. So what this gives, called
 * when the frame has gone, goes back to before them. Some browsers of before 2026 can't.
 */
export function markFrame(): () => void {
  const count = countEntries()
  return () => {
    const { navigation } = window
    const steps = countEntries() - count + 1
    const before = navigation?.entries()[navigation.currentEntry!.index - steps]
    if (steps < 1 || !before?.sameDocument) return
    lastCount = -1 // so that it counts as no press
    navigation.traverseTo(before.key)
  }
}

function handlePress({ target }: Event) {
  // The web view's own buttons move along the history: a new entry would cut off what lies ahead.
  if (!(target as Element).closest('[data-testid^="WebViewScreen/Go"]')) addEntry()
}
addEventListener('click', handlePress, { capture: true })
addEventListener(
  'keydown',
  (event) => {
    // To the browser, Escape and its own shortcuts are no presses of the page's user.
    if ((event.key.length === 1 || event.key === 'Enter') && !event.metaKey) handlePress(event)
  },
  { capture: true }
)

/**
 * Goes to the page before, by way of the entry where the app began, at which the handlers are asked again. Without
 * such a page the app stays there, and the next press is the browser's.
 */
const leave = () => history.go(-countEntries() || -1)

addEventListener('popstate', () => {
  const isForward = countEntries() > lastCount
  lastCount = countEntries()
  if (!isForward && !handlers.toReversed().some((handler) => handler())) leave()
})

export const backButton: Facility['backButton'] = {
  addHandler(handler) {
    handlers.push(handler)
    return { remove: () => void handlers.splice(handlers.indexOf(handler), 1) }
  },
  exitApp: leave,
}
