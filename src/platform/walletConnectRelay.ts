import type { Engine, SignClient } from 'src/platform/walletConnectDoor'
import { pause } from 'src/utils/waiting'

// In ms.
const ASK_AGAIN_FOR = 60_000 // then the SDK has given up
const ASK_AGAIN_PAUSE = 3000

/** Has dapps heard again soon after the relay was out of reach, or has turned the wallet away. */
export function returnToRelay({ relayer }: SignClient['core']) {
  // Whatever waits to be sent would open a connection by itself, and another when that fails. The last of them
  // hears no dapp. This way all wait for the one that the SDK opens, or fail with it.
  const toEstablishConnection = async () => {
    await relayer.confirmOnlineStateOrThrow()
    if (!relayer.connected) await relayer.transportOpen()
  }
  Object.assign(relayer, { toEstablishConnection })

  // On a connection that has broken while it opened, the SDK would wait for a minute to be subscribed.
  const { subscriber } = relayer
  const { start } = subscriber
  subscriber.start = async () => {
    if (relayer.connected) await start()
  }

  // When a connection ends the SDK would clear its list of topics, and store what is added to it meanwhile as the
  // whole list: a dapp that isn't on it is never heard again.
  subscriber.stop = async () => {}

  // The SDK takes itself for subscribed, also when the relay has refused that. And when it fails to send again what
  // waits in its queue, nobody catches the error: that stays in the queue anyway.
  const { queue } = relayer.publisher as unknown as { queue: Map<unknown, unknown> }
  const request = relayer.request.bind(relayer)
  relayer.request = async (asked) => {
    const isFromQueue = queue.has(asked.id)
    const isSubscription = /_(s|batchS)ubscribe$/.test(asked.method)
    for (const end = Date.now() + ASK_AGAIN_FOR; ; await pause(ASK_AGAIN_PAUSE)) {
      try {
        return await request(asked)
      } catch (error) {
        if (isFromQueue) return new Promise(() => {})
        if (!isSubscription || !relayer.connected || Date.now() > end) throw error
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

/** The SDK doesn't look whether the relay takes a refusal. This way it waits for that, as with any other answer. */
export function awaitRefusals(client: SignClient) {
  const { relayer } = client.core
  const publish = relayer.publish.bind(relayer)
  const latest = new Map<string, Promise<void>>()
  relayer.publish = (topic, message, options) => {
    const internal = { ...options?.internal, throwOnFailedPublish: true }
    const sent = publish(topic, message, { ...options, internal })
    latest.set(topic, sent)
    return options?.internal?.throwOnFailedPublish ? sent : sent.catch(() => {})
  }
  const engine = client.engine as unknown as Engine
  const { sendError } = engine
  engine.sendError = async (refusal) => {
    await sendError(refusal)
    await latest.get(refusal.topic)
  }
}
