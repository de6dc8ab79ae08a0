import type { NetworkId } from 'src/web3/networks'

/** Per network, the end of the last send. */
const lastSends = new Map<NetworkId, Promise<void>>()

/** The sends of a network take turns, or two would find the same nonce free. */
export function joinQueue(networkId: NetworkId) {
  const begun = lastSends.get(networkId) ?? Promise.resolve()
  let end = () => {}
  const ended = new Promise<void>((resolve) => {
    end = resolve
  })
  // A send that is cancelled while it waits must not let later ones pass those before it.
  lastSends.set(
    networkId,
    begun.then(() => ended)
  )
  return { begun, end }
}
