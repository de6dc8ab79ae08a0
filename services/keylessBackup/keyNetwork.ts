/*
 * Plays the nodes that together hold a user's key, each giving out one share of it. The SDK reads
 * the node list, has its commitment echoed by the nodes, then sends the ID token with that
 * commitment and gets a share encrypted to its temporary public key. Shares are worked out on
 * demand from four numbers kept for each identity, so all nodes agree without talking to each
 * other. The ID token is checked by the sign-in service, whose subject must be the identity asked
 * for.
 */
import { createCipheriv, createECDH, createHash, createHmac, randomBytes } from 'node:crypto'
import { keccak256, toHex } from 'viem'
import { Refusal } from '../http'
import { keys } from '../keys'
import type { Service, World } from '../service'
import { signInService } from './signIn'

const VERIFIER = 'zentavo-cab-auth0'
const NODES = [1, 2, 3, 4, 5]
/**
 * The order of the secp256k1 group. Private keys and shares are numbers modulo this, so sums and
 * polynomials must be reduced by it to fit the curve.
 */
const ORDER = 0xfffffffffffffffffffffffffffffffebaaedce6af48a03bbfd25e8cd0364141n

interface Commitment {
  tokencommitment: string
  temppubx: string
  temppuby: string
}

/**
 * One shape for all methods, each of which reads its own part: the key lookup takes `verifier_id`,
 * the commitment request the three inherited fields, and the share request `item`. The verifier
 * comes under either of two names.
 */
interface Params extends Commitment {
  verifier?: string
  verifieridentifier?: string
  verifier_id: string
  item: [{ verifier_id: string; idtoken: string; nodesignatures: Commitment[] }]
}

/**
 * Padded to 32 bytes, as a small number would otherwise break the hex parsing: `Buffer.from('5',
 * 'hex')` is empty, since a byte needs two digits.
 */
const digits = (value: bigint) => value.toString(16).padStart(64, '0')

function pointOf(secret: bigint) {
  const pair = createECDH('secp256k1')
  pair.setPrivateKey(digits(secret), 'hex')
  const point = pair.getPublicKey('hex')
  // The uncompressed point is 130 hex digits: the prefix 04, then 64 for X and 64 for Y.
  return { X: point.slice(2, 66), Y: point.slice(66) }
}

/** ECIES, as the SDK opens it. */
function encryptTo(publicKey: string, content: Buffer) {
  const pair = createECDH('secp256k1')
  const ephemPublicKey = pair.generateKeys()
  // The 64 bytes of the hash serve as two keys: the first half encrypts, the second half signs.
  const hash = createHash('sha512').update(pair.computeSecret(publicKey, 'hex')).digest()
  const iv = randomBytes(16)
  const cipher = createCipheriv('aes-256-cbc', hash.subarray(0, 32), iv)
  const ciphertext = Buffer.concat([cipher.update(content), cipher.final()])
  // The opener has to join the same three parts in the same order, or its MAC will differ.
  const mac = createHmac('sha256', hash.subarray(32))
    .update(Buffer.concat([iv, ephemPublicKey, ciphertext]))
    .digest('hex')
  // The share is base64 of the hex text, not of the bytes. A 32-byte share is padded to 48 bytes,
  // which make 96 hex digits and then 128 characters.
  return {
    share: btoa(ciphertext.toString('hex')),
    share_metadata: { iv: iv.toString('hex'), ephemPublicKey: ephemPublicKey.toString('hex'), mac },
  }
}

/**
 * Five nodes of the key network, for its own SDK. An identity has a random polynomial of degree two and
 * a nonce. Each node gives the value at its index; three of those and the nonce make the key.
 */
export function keyNetworkService({ keep, use }: World) {
  const { subjectOf } = use(signInService)
  const identities = keep('keyNetwork', new Map<string, bigint[]>())

  function identityOf(id: string) {
    // Taking 48 bytes, far more than the 32 of `ORDER`, leaves next to no bias after the
    // remainder.
    const random = () => BigInt(toHex(randomBytes(48))) % ORDER
    // Made at the first question about an identity, whichever node is asked, and never replaced:
    // new numbers would mean a new key.
    if (!identities.has(id)) identities.set(id, [random(), random(), random(), random()])
    const [nonce, a, b, c] = identities.get(id) as [bigint, bigint, bigint, bigint]
    const { X: x, Y: y } = pointOf(nonce)
    return {
      nonce,
      pubNonce: { x, y },
      publicKey: pointOf(a),
      // The secret is `a`, the value at 0. With a = 7, b = 2 and c = 1, nodes 1, 2 and 3 give 10,
      // 15 and 22, and 3 × 10 − 3 × 15 + 22 is 7 again.
      shareOf: (node: bigint) => (a + b * node + c * node * node) % ORDER,
    }
  }

  const methods: Record<string, (params: Params, node: string) => object> = {
    GetPubKeyOrKeyAssign({ verifier_id }, node) {
      const { publicKey, pubNonce } = identityOf(verifier_id)
      const key = { pub_key_X: publicKey.X, pub_key_Y: publicKey.Y, nonce_data: { pubNonce } }
      return { node_index: node, keys: [key] }
    },

    // Nothing is remembered here. The share request brings the echoed commitment back in
    // `nodesignatures`.
    CommitmentRequest: ({ tokencommitment, temppubx, temppuby }, node) => ({
      nodeindex: node,
      tokencommitment,
      temppubx,
      temppuby,
    }),

    GetShareOrKeyAssign({ item: [{ verifier_id, idtoken, nodesignatures }] }, node) {
      // The first signature is enough, as the nodes echo the same commitment. It also carries the
      // temporary key that the share is encrypted to.
      const [{ tokencommitment, temppubx, temppuby }] = nodesignatures as [Commitment]
      if (
        subjectOf(idtoken) !== verifier_id ||
        `0x${tokencommitment}` !== keccak256(toHex(idtoken))
      ) {
        throw new Error('Error occurred while verifying params: the token does not hold')
      }
      const { publicKey, nonce, pubNonce, shareOf } = identityOf(verifier_id)
      const share = Buffer.from(digits(shareOf(BigInt(node))), 'hex')
      const key = {
        public_key: publicKey,
        node_index: node,
        nonce_data: { nonce: digits(nonce), pubNonce },
        ...encryptTo(`04${temppubx}${temppuby}`, share),
      }
      return {
        keys: [key],
        session_tokens: [randomBytes(16).toString('base64')],
        session_token_sigs: [randomBytes(16).toString('hex')],
      }
    },
  }

  const service: Service = {
    routes: {
      'GET /keyNetwork/node-details': ({ origin }) => ({
        nodeDetails: {
          torusIndexes: NODES,
          torusNodeEndpoints: NODES.map((node) => `${origin}/keyNetwork/nodes/${node}`),
          torusNodePub: NODES.map((node) => pointOf(BigInt(node))),
        },
      }),

      'GET /keyNetwork/allow': ({ headers }) => {
        if (headers.clientid !== keys.keyNetworkClient) throw new Refusal(403, 'Unknown client')
        return { success: true }
      },

      'POST /keyNetwork/nodes/:node': (request) => {
        const { id, method, params } = request.json<{
          id: number
          method: string
          params: Params
        }>()
        // Failures become JSON-RPC errors under the caller's `id`, with the reason in `data`. An
        // unknown method ends up here too, because calling `undefined` throws.
        try {
          if ((params.verifier ?? params.verifieridentifier) !== VERIFIER) {
            throw new Error('Verifier not supported')
          }
          return { jsonrpc: '2.0', id, result: methods[method]!(params, request.params.node!) }
        } catch (error) {
          const data = (error as Error).message
          return { jsonrpc: '2.0', id, error: { code: -32602, message: 'Invalid params', data } }
        }
      },
    },
  }
  /** What the SDK puts together for each identity. */
  const allKeys = () => [...identities.values()].map(([nonce, a]) => digits((nonce! + a!) % ORDER))
  // `allKeys` covers the identities asked about so far, in the order of their first request.
  return { ...service, allKeys }
}
