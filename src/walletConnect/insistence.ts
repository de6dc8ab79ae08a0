// A dapp that asks on and on would keep the user from the rest of the wallet, also from disconnecting it.

/** Of its sheets in a row, none of which the user has allowed. */
const MOST_IN_VAIN = 10
/** In ms. So long it isn't heard then. */
const PAUSE = 60_000

/** By the topics on which dapps ask. */
const inVain = new Map<string, { times: number; last: number }>()

function timesInVain(topic: string) {
  const { times, last } = inVain.get(topic) ?? { times: 0, last: 0 }
  return Date.now() - last < PAUSE ? times : 0
}

export const isInsistent = (topic: string) => timesInVain(topic) >= MOST_IN_VAIN

export const noteAsked = (topic: string) =>
  inVain.set(topic, { times: timesInVain(topic) + 1, last: Date.now() })

export const noteAllowed = (topic: string) => inVain.delete(topic)
