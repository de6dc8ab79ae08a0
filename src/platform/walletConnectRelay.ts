import { RELAYER_SDK_VERSION } from '@walletconnect/core'
import { formatRelayRpcUrl } from '@walletconnect/utils'
import type { Engine, SignClient } from 'src/platform/walletConnectDoor'
import { RelayLine } from 'src/platform/walletConnectLine'

/** What the SDK's types keep to themselves. */
interface Relayer {
  relayUrl: string
  projectId?: string
  packageName?: string
  bundleId?: string
  connect: () => Promise<void>
  onProviderPayload: (payload: object) => Promise<void>
}

/** Has the SDK talk to the relay over a line that never breaks, so it never mends a connection itself. */
export function keepLine({ relayer, crypto }: SignClient['core']) {
  const { subscriber } = relayer
  const own = relayer as unknown as Relayer
  const signAddress = async () =>
    formatRelayRpcUrl({
      protocol: relayer.protocol,
      version: relayer.version,
      sdkVersion: RELAYER_SDK_VERSION,
      relayUrl: own.relayUrl,
      projectId: own.projectId,
      packageName: own.packageName,
      bundleId: own.bundleId,
      auth: await crypto.signJWT(own.relayUrl),
      useOnCloseEvent: true,
    })
  const line = new RelayLine(
    signAddress,
    // For one that is none, which a link may name, the relay would refuse all.
    () => subscriber.topics.filter((topic) => /^[\da-f]{64}$/.test(topic)),
    own.onProviderPayload.bind(own)
  )
  relayer.provider = line as never
  relayer.request = line.request as never
  own.connect = async () => {
    await relayer.confirmOnlineStateOrThrow()
    await line.connect()
    await subscriber.start() // which has it read the stored topics
    // Those that ended while the app was closed have no key any more. The SDK would keep them for good.
    const ended = subscriber.topics.filter((topic) => !crypto.keychain.has(topic))
    await Promise.all(ended.map((topic) => relayer.unsubscribe(topic)))
  }
  subscriber.on('subscription_created', line.subscribe)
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
