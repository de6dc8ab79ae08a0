import type { WalletKit } from '@reown/walletkit'
import { waitAtMost } from 'src/utils/waiting'

// The SDK looks at hardly anything that a dapp sends. It stores it, and takes it up again at every start.

export interface Incoming {
  /** What a dapp sends to connect, or once it is connected. */
  kind: 'proposal' | 'request'
  id: number
  topic: string
  params: unknown
  /** The letters, as JSON, of what else waits for its answer on the same topic. */
  waiting: number
}

interface Reason {
  code: number
  message: string
}

/** Why the wallet doesn't take it; nothing for what it takes. What stays unheard gets no answer either. */
export type RefusalOf = (incoming: Incoming) => Reason | 'unheard' | undefined

/** Hears what is refused. The last argument ends when the dapp has been told. */
export type OnRefusal = (incoming: Incoming, reason: Reason, telling: Promise<void>) => void

export type SignClient = Awaited<ReturnType<typeof WalletKit.init>>['engine']['signClient']

/** What the SDK's types keep to themselves. */
export interface Engine {
  onRelayMessage: (event: { topic: string; message: string }) => Promise<void>
  processRequest: (event: {
    topic: string
    payload: { id: number; method: string; params: unknown }
  }) => Promise<void>
  onRelayEventRequest: Engine['processRequest']
  onRelayEventResponse: (event: { topic: string; payload: { id: number } }) => Promise<void>
  sendError: (answer: { id: number; topic: string; error: Reason }) => Promise<void>
  cleanupAfterResponse: (answer: { topic: string; response: { id: number } }) => void
  deleteSession: (session: { id: number; topic: string }) => Promise<void>
}

/** Of lists and records in each other. */
const MOST_LEVELS = 100

const isDeeperThan = (levels: number, value: unknown): boolean =>
  typeof value === 'object' &&
  value !== null &&
  (levels === 0 || Object.values(value).some((inner) => isDeeperThan(levels - 1, inner)))

/** Of the forms in which a message may come, the one that only dapp and wallet can write. */
const SEALED = 0

export function checkLetters({ crypto }: SignClient['core']) {
  const { decode } = crypto
  crypto.decode = async (...message) => {
    if (crypto.getPayloadType(message[1]) !== SEALED) throw new Error('The message is not sealed')
    const payload = await decode(...message)
    // It couldn't be written as JSON, and would keep the SDK from storing anything else.
    if (isDeeperThan(MOST_LEVELS, payload)) throw new Error('The message is too deep')
    return payload
  }
}

interface MessageTracker {
  messages: unknown
  messagesWithoutClientAck: unknown
  persist: () => Promise<void>
  setRelayerMessages: (messages: unknown) => Promise<void>
  setRelayerMessagesWithoutClientAck: (messages: unknown) => Promise<void>
}

/** Of a topic's messages. The relay repeats only the latest. */
const MOST_KNOWN = 500

/**
 * The SDK stores each message for as long as its session lasts, only to know it again: for that its hash will do.
 * It stores each question for 30 days, only to know what it answers. On Android all that is stored this way has 6 MB.
 */
export function forgetHeard({ history, relayer: { messages } }: SignClient['core']) {
  const { set } = messages
  messages.set = async (topic, message, direction) => {
    const hash = await set(topic, message, direction)
    const known = messages.get(topic)
    known[hash] = ''
    for (const old of Object.keys(known).slice(0, -MOST_KNOWN)) delete known[old]
    return hash
  }
  // What is still to be taken in comes first: a letter that is known is ignored when the relay repeats it.
  const own = messages as unknown as MessageTracker
  own.persist = async () => {
    await own.setRelayerMessagesWithoutClientAck(own.messagesWithoutClientAck)
    await own.setRelayerMessages(own.messages)
  }
  const { set: record } = history
  history.set = (topic, question, chainId) => record(topic, { ...question, params: null }, chainId)
}

const KINDS: Record<string, Incoming['kind'] | undefined> = {
  wc_sessionPropose: 'proposal',
  wc_sessionRequest: 'request',
}

// What the wallet hears of a dapp before it is connected, and then. Only a wallet changes a session.
const BEFORE = /^wc_(sessionPropose|pairing(Ping|Delete))$/
const CONNECTED = /^wc_session(Request|Extend|Ping|Delete)$/

/** Other SDKs write null for what a dapp leaves out, and this one can't take it. */
const proposalOf = (params: unknown) =>
  JSON.parse(
    JSON.stringify(params, (name, value) =>
      value === null ? (name === 'requiredNamespaces' ? {} : undefined) : value
    )
  )

/** In ms. Some of the SDK's work ends only when the relay has taken an answer, and all other dapps would wait. */
const LONGEST_WORK = 10_000

/** Refuses what the wallet doesn't take before the SDK has it. */
export function guardDoor(client: SignClient, refusalOf: RefusalOf, onRefusal: OnRefusal) {
  const engine = client.engine as unknown as Engine
  const { onRelayMessage, processRequest, onRelayEventResponse, cleanupAfterResponse } = engine
  const { deleteSession } = engine

  async function refuse(incoming: Incoming, error: Reason) {
    const { id, topic } = incoming
    const telling = engine.sendError({ id, topic, error })
    onRefusal(incoming, error, telling)
    try {
      await telling
    } catch {} // nobody may be there to hear it
    client.core.history.delete(topic, id)
  }

  const isExpected = (topic: string, method: string) =>
    client.session.keys.includes(topic)
      ? CONNECTED.test(method)
      : BEFORE.test(method) && client.core.pairing.pairings.keys.includes(topic)

  const waiting = (topic: string) =>
    JSON.stringify([
      client.pendingRequest.getAll({ topic }),
      client.proposal.getAll({ pairingTopic: topic }),
    ]).length

  // The SDK would keep what it can't make sense of, and try it again at every start.
  engine.onRelayMessage = async (event) => {
    await onRelayMessage.call(engine, event)
    await client.core.relayer.messages.ack(event.topic, event.message)
  }

  async function takeIn(event: Parameters<typeof processRequest>[0]) {
    const { topic, payload } = event
    await processRequest(event)
    const waits = [...client.proposal.keys, ...client.pendingRequest.keys].includes(payload.id)
    if (!waits) client.core.history.delete(topic, payload.id)
  }

  // One after the other. The SDK would count those that wait as done, and an app that is killed would lose them.
  let latest = Promise.resolve()
  engine.onRelayEventRequest = (event) => {
    latest = latest.then(() => engine.processRequest(event)).catch(() => {})
    return latest
  }

  // What isn't expected can stop the SDK for good, or end the app by an error that nobody can catch.
  engine.processRequest = async (event) => {
    const { topic, payload } = event
    const { id, method } = payload
    if (!isExpected(topic, method)) return client.core.history.delete(topic, id)
    const kind = KINDS[method]
    // The SDK would put it in the place of the first one with that id, which is the one that the user reads.
    if (kind === 'proposal' && client.proposal.keys.includes(id)) return
    const params = kind === 'proposal' ? proposalOf(payload.params) : payload.params
    const incoming = kind && { kind, id, topic, params, waiting: waiting(topic) }
    const refusal = incoming && refusalOf(incoming)
    if (refusal === 'unheard') return
    if (refusal) void refuse(incoming, refusal)
    else await waitAtMost(LONGEST_WORK, takeIn({ ...event, payload: { ...payload, params } }))
    // The SDK would keep the session until the relay has taken the answer, if need be for good.
    if (method === 'wc_sessionDelete') await engine.deleteSession({ id, topic })
  }
  engine.onRelayEventResponse = async (event) => {
    const { topic, payload } = event
    const asked = await client.core.history.get(topic, payload.id)
    // The wallet waits for no other answer.
    if (asked.request.method === 'wc_sessionSettle') await onRelayEventResponse(event)
  }

  engine.deleteSession = async (session) => {
    const { topic } = session
    if (!client.session.keys.includes(topic)) return
    // The SDK forgets why before it forgets the session. An app that is killed in between ends it at the next start.
    await client.session.update(topic, { expiry: 0 })
    await deleteSession(session)
  }

  engine.cleanupAfterResponse = (answer) => {
    cleanupAfterResponse(answer)
    client.core.history.delete(answer.topic, answer.response.id)
  }
}
