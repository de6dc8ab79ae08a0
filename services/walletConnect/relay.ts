import { randomBytes } from 'node:crypto'
import type { WebSocket } from 'ws'
import { Reply } from '../http'
import type { Context, Service } from '../service'

interface Letter {
  id: number
  topic: string
  /** Encrypted: the relay can't read it. */
  message: string
  sender: string
  publishedAt: number
  expiresAt: number
}

interface Peer {
  /** The same after a reload. */
  clientId: string
  topics: Set<string>
  socket: WebSocket
}

type Params = Record<string, string> & { topics: string[]; ttl?: number }

const isTopic = (text: string) => /^[\da-f]{64}$/.test(text)

function clientIdOf(query: URLSearchParams): string | undefined {
  try {
    const [, claims = ''] = (query.get('auth') ?? '').split('.')
    return JSON.parse(Buffer.from(claims, 'base64url').toString()).iss
  } catch {
    return undefined
  }
}

/** The post office between wallets and dapps. It keeps a message until the other side says it has it. */
export function walletConnectRelay({ keep }: Context): Service {
  const letters = keep('walletConnectRelay', new Map<number, Letter>())
  const peers = new Set<Peer>()
  let lastId = Date.now() * 1000
  /** By their client ids, once they have approved a session. */
  const wallets = new Set<string>()
  let refusesWalletsUntil = 0

  const send = ({ socket }: Peer, payload: object) =>
    socket.send(JSON.stringify({ jsonrpc: '2.0', ...payload }))

  function deliver(peer: Peer, { id, topic, message, sender, publishedAt, expiresAt }: Letter) {
    if (expiresAt < Date.now()) letters.delete(id)
    else if (sender !== peer.clientId && peer.topics.has(topic)) {
      const params = { id: topic, data: { topic, message, publishedAt } }
      send(peer, { id, method: 'irn_subscription', params })
    }
  }

  function subscribe(peer: Peer, topic: string) {
    peer.topics.add(topic)
    const waiting = [...letters.values()].filter((letter) => letter.topic === topic)
    // The letters that wait go out after the answer to the subscription.
    queueMicrotask(() => {
      for (const letter of waiting) deliver(peer, letter)
    })
    return randomBytes(32).toString('hex')
  }

  function publish({ clientId }: Peer, topic: string, message: string, ttl = 300) {
    const publishedAt = Date.now()
    const expiresAt = publishedAt + ttl * 1000
    const letter = { id: ++lastId, topic, message, sender: clientId, publishedAt, expiresAt }
    letters.set(letter.id, letter)
    for (const peer of peers) deliver(peer, letter)
    return true
  }

  const methods: Record<string, (peer: Peer, params: Params) => unknown> = {
    irn_subscribe: (peer, { topic }) => subscribe(peer, topic!),
    irn_batchSubscribe: (peer, { topics }) => topics.map((topic) => subscribe(peer, topic)),
    irn_unsubscribe: (peer, { topic }) => {
      peer.topics.delete(topic!)
      return true
    },
    irn_publish: (peer, { topic, message, ttl }) => publish(peer, topic!, message!, ttl),
    wc_proposeSession: (peer, { pairingTopic, sessionProposal, ttl }) => {
      subscribe(peer, pairingTopic!)
      return publish(peer, pairingTopic!, sessionProposal!, ttl)
    },
    wc_approveSession: (peer, params) => {
      wallets.add(peer.clientId)
      subscribe(peer, params.sessionTopic!)
      publish(peer, params.pairingTopic!, params.sessionProposalResponse!, params.ttl)
      return publish(peer, params.sessionTopic!, params.sessionSettlementRequest!, params.ttl)
    },
  }

  function hear(peer: Peer, text: string) {
    const { id, method, params } = JSON.parse(text)
    if (!method) letters.delete(id)
    else if (wallets.has(peer.clientId) && Date.now() < refusesWalletsUntil)
      send(peer, { id, error: { code: 3001, message: 'Later' } })
    else if (/ubscribe$/.test(method) && ![params.topic ?? params.topics].flat().every(isTopic))
      send(peer, { id, error: { code: -32600, message: 'That is no topic' } })
    else if (methods[method]) send(peer, { id, result: methods[method](peer, params) })
    else send(peer, { id, error: { code: -32601, message: `No ${method} here` } })
  }

  return {
    routes: {
      /** Turns the wallets away, and for some ms refuses whatever they ask when they are back. */
      'POST /test/relay': ({ json }) => {
        refusesWalletsUntil = Date.now() + json<{ refusesFor: number }>().refusesFor
        for (const { clientId, socket } of peers) {
          if (wallets.has(clientId)) socket.close(3000, 'Unauthorized: later')
        }
        return new Reply(200)
      },
    },
    sockets: {
      '/relay': (socket, query) => {
        const clientId = clientIdOf(query)
        if (!clientId) return socket.close(3000, 'Unauthorized: no token')
        const peer = { clientId, topics: new Set<string>(), socket }
        peers.add(peer)
        socket.on('close', () => peers.delete(peer))
        socket.on('message', (data) => {
          try {
            hear(peer, String(data))
          } catch {
            socket.close(1007, 'That is no call')
          }
        })
      },
    },
  }
}
