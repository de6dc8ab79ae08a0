import type { Engine, SignClient } from 'src/platform/walletConnectDoor'
import { pause } from 'src/utils/waiting'

/** In ms. */
const ASK_AGAIN_PAUSE = 3000

/** What the SDK's types keep to themselves. */
interface Topics {
  cached: SignClient['core']['relayer']['subscriber']['values']
  restore: () => Promise<void>
  restartToComplete: () => Promise<void>
}

/** Has dapps heard again soon after the relay was out of reach, or has turned the wallet away. */
export function returnToRelay({ relayer }: SignClient['core']) {
  // Whatever waits to be sent would open a connection by itself, and another when that fails. The last of them
  // hears no dapp. This way all wait for the one that the SDK opens, or fail with it.
  const toEstablishConnection = async () => {
    await relayer.confirmOnlineStateOrThrow()
    if (!relayer.connected) await relayer.transportOpen()
  }
  Object.assign(relayer, { toEstablishConnection })

  // The SDK would subscribe only on a connection that opens in time. One that opens later, which it then uses, too,
  // would hear no dapp.
  const { subscriber } = relayer
  const { start } = subscriber
  let started: Promise<void> | undefined
  relayer.on('relayer_connect', () => (started = start()))
  subscriber.start = async () => {
    if (relayer.connected) await started
  }

  // When a connection ends the SDK would clear its list of topics, and read the stored one for the next. That may
  // lack a topic, whose dapp is then never heard again. This way the list in memory is whole from the start.
  subscriber.stop = async () => {}
  const topics = subscriber as unknown as Topics
  const readStored = topics.restore.bind(subscriber)
  let isRead = false
  topics.restore = async () => {
    if (!isRead) {
      await readStored()
      isRead = true
      for (const subscription of topics.cached) {
        subscriber.subscriptions.set(subscription.id, subscription)
        subscriber.topicMap.set(subscription.topic, subscription.id)
      }
    }
    topics.cached = subscriber.values
  }
  topics.restartToComplete = async () => {} // each request opens a connection when it needs one

  // The SDK takes itself for subscribed, also when the relay has refused that. And when it fails to send again what
  // waits in its queue, nobody catches the error: that stays in the queue anyway.
  const { queue } = relayer.publisher as unknown as { queue: Map<unknown, unknown> }
  const request = relayer.request.bind(relayer)
  relayer.request = async (asked) => {
    const isFromQueue = queue.has(asked.id)
    const isSubscription = /_(s|batchS)ubscribe$/.test(asked.method)
    // The SDK would keep a session for as long as the relay doesn't hear that it has ended.
    if (asked.method.endsWith('_unsubscribe')) {
      if (relayer.connected) void request(asked).catch(() => {})
      return true as never
    }
    for (; ; await pause(ASK_AGAIN_PAUSE)) {
      try {
        return await request(asked)
      } catch (error) {
        if (isFromQueue) return new Promise(() => {})
        if (!isSubscription || !relayer.connected) throw error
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
