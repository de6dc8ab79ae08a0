type Facility = typeof import('./onReturn')

export const onReturn: Facility['onReturn'] = (listener) => {
  document.addEventListener('visibilitychange', listener)
  // Another window may have lain over this one, and have closed under the first half of a double click.
  addEventListener('focus', listener)
}

// While a page in a frame of ours has the focus, nobody tells the app that another window comes and goes.
export const leavePage: Facility['leavePage'] = () => {
  if (document.activeElement instanceof HTMLIFrameElement) document.activeElement.blur()
}
