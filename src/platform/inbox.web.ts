import { LOCAL_PAGES_ORIGIN } from 'src/config'

// The vendor's inbox is the phones'. The browser reads that of the local services, and has none elsewhere.

const REMOVED = 'removedInboxMessages'

const listeners = new Set<() => void>()
let delivered: { id: string }[] | undefined

const removedIds = (): string[] => JSON.parse(localStorage.getItem(REMOVED) ?? '[]')

export const inbox: typeof import('./inbox').inbox = {
  follow(onChange) {
    listeners.add(onChange)
    onChange()
    return () => void listeners.delete(onChange)
  },
  async readAll() {
    if (!LOCAL_PAGES_ORIGIN) return []
    delivered ??= await (await fetch(`${LOCAL_PAGES_ORIGIN}/inbox`)).json()
    const removed = removedIds()
    return delivered?.filter(({ id }) => !removed.includes(id))
  },
  reportViewed() {},
  reportClicked() {},
  remove(id) {
    localStorage.setItem(REMOVED, JSON.stringify([...removedIds(), id]))
    for (const listener of listeners) listener()
  },
}
