/** A page sees only the cookies of its own host name, and of those none that is HttpOnly. */
export const cookiesFor: typeof import('./cookies').cookiesFor = async (url) => {
  if (new URL(url).hostname !== location.hostname) return {}
  const pairs = [...document.cookie.matchAll(/([^=; ]+)=([^;]*)/g)]
  return Object.fromEntries(pairs.map(([, name, value]) => [name, value]))
}
