import type { Core } from '@walletconnect/core'
import { pause } from 'src/utils/waiting'

// In ms.
const ASK_AGAIN_FOR = 60_000 // then the SDK has given up
const ASK_AGAIN_PAUSE = 3000

/** Has dapps heard again soon after the relay has turned the wallet away. */
export function returnToRelay({ relayer }: InstanceType<typeof Core>) {
  // The SDK takes itself for subscribed, also when the relay has refused that.
  const request = relayer.request.bind(relayer)
  relayer.request = async (asked) => {
    const isSubscription = /_(s|batchS)ubscribe$/.test(asked.method)
    for (const end = Date.now() + ASK_AGAIN_FOR; ; await pause(ASK_AGAIN_PAUSE)) {
      try {
        return await request(asked)
      } catch (error) {
        if (!isSubscription || Date.now() > end) throw error
      }
    }
  }

  // From a relay that has closed with code 3000 the SDK would stay away. This way it comes back with the next
  // beat of its heart, within 5 s. It closes the connection right after it has told of the error.
  relayer.on('relayer_error', () =>
    setTimeout(() => {
      relayer.transportExplicitlyClosed = false
    })
  )
}
