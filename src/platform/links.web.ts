// In the browser a link is the page's address. It may hold a key, and a reload must not follow it again.

const CHANNEL = 'links'

function takePageAddress() {
  const { href, pathname, search } = location
  if (['/', '/index.html'].includes(pathname) && !new URLSearchParams(search).has('link')) return []
  history.replaceState(null, '', '/')
  return [href]
}

const waiting = takePageAddress()

/** For a tab that can't run the app because another one does. */
export function passLinkToRunningTab() {
  const channel = new BroadcastChannel(CHANNEL)
  for (const url of waiting.splice(0)) channel.postMessage(url)
  channel.close()
}

export const followLinks: typeof import('./links').followLinks = (onLink) => {
  for (const url of waiting.splice(0)) onLink(url, false)
  if (typeof BroadcastChannel === 'undefined') return () => {}
  const channel = new BroadcastChannel(CHANNEL)
  channel.onmessage = ({ data }) => onLink(data, false)
  return () => channel.close()
}
