import type { PendingDeepLink } from 'src/app/types'
import { removeStoredItem, retrieveStoredItem, storeItem } from 'src/storage/keychain'

// A claim link is money, so it waits in the keychain and never in the state.

const KEY = 'PENDING_JUMPSTART_LINKS'

const read = async (): Promise<PendingDeepLink[]> =>
  JSON.parse((await retrieveStoredItem(KEY)) ?? '[]')

let lastChange: Promise<unknown> = Promise.resolve()

/** One after another: two changes at once would lose one of them. */
function change(edit: (links: PendingDeepLink[]) => PendingDeepLink[]): Promise<void> {
  const done = lastChange.then(async () => {
    const links = edit(await read())
    await (links.length > 0
      ? storeItem({ key: KEY, value: JSON.stringify(links) })
      : removeStoredItem(KEY))
  })
  lastChange = done.catch(() => {})
  return done
}

export const keepClaimLink = ({ url, isSecureOrigin }: PendingDeepLink) =>
  change((links) =>
    links.some((link) => link.url === url) ? links : [...links, { url, isSecureOrigin }]
  )

/** Oldest first. A link leaves only when its claim has ended, so a killed app takes it up again. */
export async function claimWaitingLinks(claim: (url: string) => Promise<void>) {
  while (true) {
    await lastChange
    const [next] = await read()
    if (!next) return
    await claim(next.url)
    await change((links) => links.filter(({ url }) => url !== next.url))
  }
}
