import { createAction } from '@reduxjs/toolkit'
import type { PendingDeepLink } from 'src/app/types'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { removeStoredItem, retrieveReadableItem, storeItem } from 'src/storage/keychain'
import { queue } from 'src/utils/queue'
import { growingPause } from 'src/utils/waiting'
import { call, delay, race, take } from 'typed-redux-saga'
import type { Hex } from 'viem'

// A claim link is money, so it waits in the keychain and never in the state.

const KEY = 'PENDING_JUMPSTART_LINKS'

interface WaitingLink extends PendingDeepLink {
  /** In ms. Links that an earlier version has kept lack it. */
  openedAt?: number
  /** It got no answer since its owner has opened it. */
  wasTried?: boolean
}

const read = async (): Promise<WaitingLink[]> =>
  JSON.parse((await retrieveReadableItem(KEY)) ?? '[]')

/** Two changes at once would lose one of them. */
const inTurn = queue()

const change = (edit: (links: WaitingLink[]) => WaitingLink[]): Promise<void> =>
  inTurn(async () => {
    const links = edit(await read())
    await (links.length > 0
      ? storeItem({ key: KEY, value: JSON.stringify(links) })
      : removeStoredItem(KEY))
  })

const replaced = (links: WaitingLink[], by: WaitingLink) =>
  links.map((link) => (link.url === by.url ? by : link))

export const keepClaimLink = ({ url, isSecureOrigin }: PendingDeepLink) =>
  change((links) => {
    const opened = { url, isSecureOrigin, openedAt: Date.now() }
    return links.some((link) => link.url === url) ? replaced(links, opened) : [...links, opened]
  })

/** A link has joined those that wait. The action doesn't carry it. */
export const claimLinkKept = createAction('deepLinks/claimLinkKept')

/** What a claim fails with when money may still be in the link. */
export class NoAnswerToClaim extends Error {
  /**
   * @param hashes of the claims that did bring something
   * @param hasFailed whether another claim was made and brought nothing
   */
  constructor(
    readonly hashes: Hex[],
    readonly hasFailed = false
  ) {
    super('No answer to a claim')
  }
}

/**
 * Oldest first. A link leaves only when its claim has ended, so a killed app takes it up again. One that
 * got no answer lets the others pass and is then tried again.
 */
export function* claimWaitingLinks(
  claim: (url: string, isFirstTry: boolean, openedAt?: number) => unknown
) {
  let postponed: string[] = []
  // Most gateways are busy for seconds; an outage takes longer.
  const pause = growingPause(2000, 5 * 60_000)
  while (true) {
    const links = yield* call(() => inTurn(read))
    const next = links.find(({ url }) => !postponed.includes(url))
    if (next) {
      try {
        yield* call(claim, next.url, !next.wasTried, next.openedAt)
      } catch (error) {
        if (!(error instanceof NoAnswerToClaim)) throw error
        postponed.push(next.url)
        if (!next.wasTried)
          yield* call(() => change((links) => replaced(links, { ...next, wasTried: true })))
        continue
      }
      yield* call(() => change((links) => links.filter(({ url }) => url !== next.url)))
    } else if (links.length > 0) {
      const { isOpenedAgain, isConnected } = yield* race({
        isOpenedAgain: take(claimLinkKept),
        isConnected: take(setNetworkConnectivity),
        isTime: delay(pause.next()),
      })
      if (isOpenedAgain || isConnected) pause.failures = 0
      postponed = []
    } else {
      return
    }
  }
}
