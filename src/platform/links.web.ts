// In the browser a link is the page's address. It may hold a key, and a reload must not follow it again.

const CHANNEL = 'links'

function takePageAddress() {
  const { href, pathname, search } = location
  if (['/', '/index.html'].includes(pathname) && !new URLSearchParams(search).has('link')) return []
  history.replaceState(null, '', '/')
  return [href]
}

const waiting = takePageAddress()

/**
 * For a tab that can't run the app because another one does, or is about to: that one opens the links now, or
 * asks for them once it can. They also stay here until the user goes on there, for it may be closed instead.
 * Out of sight this tab offers nothing: a page in the background could ask whenever it suits it.
 */
export function offerLinksToRunningTab() {
  const channel = new BroadcastChannel(CHANNEL)
  const offer = () => {
    if (document.visibilityState === 'hidden') return
    for (const url of waiting) channel.postMessage(url)
  }
  channel.onmessage = ({ data: { isAsking, taken } }) => {
    if (isAsking) offer()
    if (waiting.includes(taken)) waiting.splice(waiting.indexOf(taken), 1)
  }
  document.addEventListener('visibilitychange', offer)
  offer()
}

export const followLinks: typeof import('./links').followLinks = (
  onLink,
  _onError,
  _skipsStart,
  isPinAsked
) => {
  for (const url of waiting.splice(0)) onLink(url, false)
  if (typeof BroadcastChannel === 'undefined') return () => {}
  const channel = new BroadcastChannel(CHANNEL)
  /** Opened here, and not yet seen. */
  const offered = new Set<string>()
  channel.onmessage = ({ data: url }) => {
    if (typeof url !== 'string' || offered.has(url)) return
    offered.add(url)
    onLink(url, false)
  }
  const take = () => {
    if (isPinAsked()) return
    for (const taken of offered) channel.postMessage({ taken })
    offered.clear()
  }
  const acts = ['pointerdown', 'keydown', 'input']
  for (const act of acts) addEventListener(act, take, true)
  channel.postMessage({ isAsking: true })
  return () => {
    for (const act of acts) removeEventListener(act, take, true)
    channel.close()
  }
}
