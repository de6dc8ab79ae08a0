/** Nothing else keeps a page in a frame from the keys: it can take the focus whenever it likes, even when it's hidden. */
function closePage(frame: HTMLIFrameElement) {
  const { parentElement, nextSibling } = frame
  frame.remove()
  frame.removeAttribute('srcdoc')
  frame.src = 'about:blank'
  parentElement?.insertBefore(frame, nextSibling) // where React will look for it
}

export const takeKeys: typeof import('./takeKeys').takeKeys = (element) => {
  const taker = element as HTMLElement
  taker.focus()
  // No event tells of a frame that took the focus while another window had it.
  let next = requestAnimationFrame(function look() {
    const { activeElement } = document
    const isShown = taker.getClientRects().length > 0 // another screen may lie over it
    if (isShown && activeElement instanceof HTMLIFrameElement) {
      closePage(activeElement)
      taker.focus()
    }
    next = requestAnimationFrame(look)
  })
  return () => cancelAnimationFrame(next)
}
