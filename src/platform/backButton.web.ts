type Facility = typeof import('./backButton')

/**
 * The browser's back button does what Android's does. It only ever moves along the page's history, and skips what a
 * page adds to that by itself. So each press of the user adds an entry, which one of that button uses up.
 */
const handlers: (() => boolean)[] = []

/** Browsers keep 50 in all, and the page before the app has to stay among them. */
const MOST_ENTRIES = 10

/** How many lie behind. The browser keeps the number with the entry, also over a reload. */
const countEntries = (): number => history.state ?? 0
let lastCount = countEntries()

function addEntry() {
  // A frame's pages stand in the same history: to go back in it would take along what was added since.
  const hasFrame = window.length > 0
  if (!hasFrame && countEntries() < MOST_ENTRIES) history.pushState(countEntries() + 1, '')
  lastCount = countEntries()
}
addEventListener('click', addEntry, { capture: true })
addEventListener(
  'keydown',
  ({ key, metaKey }) => {
    // To the browser, Escape and its own shortcuts are no presses of the page's user.
    if ((key.length === 1 || key === 'Enter') && !metaKey) addEntry()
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
