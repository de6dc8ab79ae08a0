type Facility = typeof import('./onReturn')

const isInPage = () => document.activeElement instanceof HTMLIFrameElement

export const onReturn: Facility['onReturn'] = (listener) => {
  document.addEventListener('visibilitychange', listener)
  // Another window may have lain over this one, and have closed under the first half of a double click. A page in a
  // frame of ours takes the focus, too, but covers nothing.
  let isLeft = false
  addEventListener('blur', () => {
    isLeft = !isInPage()
  })
  addEventListener('focus', () => {
    if (isLeft) listener()
  })
}

// While a page has it, nobody tells the app that another window comes and goes.
export const leavePage: Facility['leavePage'] = () => {
  if (isInPage()) (document.activeElement as HTMLElement).blur()
}
