type Facility = typeof import('./keepFocus')

/** The two elements that had the focus last: the next screen may have taken it already. */
let recent: HTMLElement[] = []
addEventListener('focusin', ({ target }) => {
  recent = [target as HTMLElement, ...recent.slice(0, 1)]
})

export const keepFocus: Facility['keepFocus'] = (screen) => {
  let left: HTMLElement | undefined
  const stopListening = [
    screen.addListener('blur', () => {
      // What is hidden takes no room. For a field a phone's keyboard would rise.
      left = recent.find(
        (element) => !element.getClientRects().length && !element.matches('input, textarea')
      )
    }),
    screen.addListener('focus', () => {
      if (document.activeElement === document.body) left?.focus({ preventScroll: true })
    }),
  ]
  return () => {
    for (const stop of stopListening) stop()
  }
}
