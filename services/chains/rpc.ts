import { Refusal, type Routes } from '../http'
import { keys } from '../keys'
import type { World } from '../service'
import { networkIds } from '../tokens'
import { RpcError } from './node'

type Call = (method: string, params: unknown[]) => Promise<unknown>
interface RpcRequest {
  id: unknown
  method: string
  params?: unknown[]
}

/**
 * What public nodes don't do. These would sign for anyone, and fill in transactions without regard to
 * the fee currency.
 */
const notPublic = ['eth_sendTransaction', 'eth_signTransaction', 'eth_fillTransaction']

async function answerOne(call: Call, { id, method, params }: RpcRequest) {
  try {
    if (notPublic.includes(method)) {
      throw new RpcError(-32601, `the method ${method} does not exist/is not available`)
    }
    return { jsonrpc: '2.0', id, result: (await call(method, params ?? [])) ?? null }
  } catch (error) {
    if (!(error instanceof RpcError)) {
      console.error(`${method} failed:`, error)
      return { jsonrpc: '2.0', id, error: { code: -32603, message: String(error) } }
    }
    // The node's own code for a refused transaction is not the one that public nodes answer with.
    const code = error.code === -32003 ? -32000 : error.code
    return { jsonrpc: '2.0', id, error: { code, message: error.message, data: error.data } }
  }
}

async function answer(call: Call, body: RpcRequest | RpcRequest[]) {
  if (!Array.isArray(body)) {
    return answerOne(call, body)
  }
  const answers = []
  for (const request of body) {
    answers.push(await answerOne(call, request))
  }
  return answers
}

/** JSON-RPC of all chains: Celo's is open, the others want the provider's key and the path "/v2/". */
export function rpcService({ chains, keep }: World) {
  /** Hashes of transactions whose senders have paid no gas. */
  const relayed = keep('relayedTransactions', new Set<string>())
  const routes: Routes = {}
  for (const networkId of networkIds) {
    const chain = chains[networkId]
    const call: Call = (method, params) => chain.request(method, params)
    const key = networkId === 'celo-alfajores' ? undefined : keys.rpc[networkId]
    routes[`POST /rpc/${networkId}${key ? '/v2' : ''}`] = ({ headers, json }) => {
      if (key && headers.authorization !== `Bearer ${key}`) {
        throw new Refusal(401, 'Must be authenticated!')
      }
      return answer(call, json())
    }
  }
  const arbitrum = chains['arbitrum-sepolia']
  routes['POST /api/rpc/arbitrum-sepolia'] = ({ json }) =>
    answer(async (method, params) => {
      const result = await arbitrum.requestWithGasPaid(method, params)
      if (method === 'eth_sendRawTransaction') relayed.add(result as string)
      return result
    }, json())
  return { routes, relayed }
}
