import { createAction } from '@reduxjs/toolkit'
import type { PendingDeepLink } from 'src/app/types'
import { removeStoredItem, retrieveStoredItem, storeItem } from 'src/storage/keychain'
import { call } from 'typed-redux-saga'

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

/** A link has joined those that wait. The action doesn't carry it. */
export const claimLinkKept = createAction('deepLinks/claimLinkKept')

/** Oldest first. A link leaves only when its claim has ended, so a killed app takes it up again. */
export function* claimWaitingLinks(claim: (url: string) => unknown) {
  while (true) {
    const [next] = yield* call(() => lastChange.then(read))
    if (!next) return
    yield* call(claim, next.url)
    yield* call(() => change((links) => links.filter(({ url }) => url !== next.url)))
  }
}
