import 'src/platform/keyNetworkGlobals'
import { NodeDetailManager } from '@toruslabs/fetch-node-details'
import { Torus } from '@toruslabs/torus.js'
import { ensureError } from 'src/utils/ensureError'

interface Options {
  network: 'sapphire_mainnet' | 'sapphire_devnet'
  clientId: string
  /** Of the local services' nodes. Without it the vendor's serve. */
  localUrl?: string
  verifier: string
  verifierId: string
}

/** The nodes that each hold a piece of one identity's key. */
export async function findKeyNodes({ network, clientId, localUrl, verifier, verifierId }: Options) {
  const lookup = new NodeDetailManager({
    network,
    fndServerEndpoint: localUrl && `${localUrl}/node-details`,
  })
  const {
    torusNodeEndpoints: endpoints,
    torusNodePub: nodePubkeys,
    torusIndexes: indexes,
  } = await lookup.getNodeDetails({ verifier, verifierId })
  // When the lookup fails, the SDK silently takes the vendor's nodes.
  if (localUrl && !endpoints.every((endpoint) => endpoint.startsWith(`${localUrl}/`))) {
    throw new Error('The local key network does not answer')
  }
  const torus = new Torus({ network, clientId, allowHost: localUrl && `${localUrl}/allow` })

  return {
    endpoints,
    async lookUpAddress(): Promise<string | undefined> {
      const found = await torus.getPublicAddress(endpoints, nodePubkeys, { verifier, verifierId })
      return found.finalKeyData.walletAddress
    },
    async retrieveKey(idToken: string): Promise<{ walletAddress?: string; privKey?: string }> {
      const verifierParams = { verifier_id: verifierId }
      try {
        const params = { endpoints, indexes, nodePubkeys, verifier, verifierParams, idToken }
        return (await torus.retrieveShares(params)).finalKeyData
      } catch (error) {
        // The SDK's message ends with the nodes' whole answers, a piece of the key among them.
        const [reason] = ensureError(error).message.split('responses')
        throw new Error(reason!.replaceAll(idToken, '<purged>'))
      }
    },
  }
}
