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
 * For a tab that can't run the app because another one does, or is about to: that one takes the links now,
 * or asks for them once it can follow them.
 */
export function passLinkToRunningTab() {
  const channel = new BroadcastChannel(CHANNEL)
  const pass = () => {
    for (const url of waiting) channel.postMessage(url)
  }
  channel.onmessage = ({ data: { isAsking, taken } }) => {
    if (isAsking) pass()
    if (waiting.includes(taken)) waiting.splice(waiting.indexOf(taken), 1)
  }
  pass()
}

export const followLinks: typeof import('./links').followLinks = (onLink) => {
  for (const url of waiting.splice(0)) onLink(url, false)
  if (typeof BroadcastChannel === 'undefined') return () => {}
  const channel = new BroadcastChannel(CHANNEL)
  channel.onmessage = ({ data: url }) => {
    if (typeof url !== 'string') return
    channel.postMessage({ taken: url })
    onLink(url, false)
  }
  channel.postMessage({ isAsking: true })
  return () => channel.close()
}
