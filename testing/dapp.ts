import { randomUUID } from 'node:crypto'
import { SignClient } from '@walletconnect/sign-client'
import type { Services } from 'services/start'
import { walletConnectLog } from 'src/platform/walletConnectLog'

export const CELO = 'eip155:44787'
export const ETHEREUM = 'eip155:11155111'

const wishes = {
  eip155: {
    chains: [CELO, ETHEREUM],
    methods: [
      'eth_signTransaction',
      'eth_sendTransaction',
      'eth_signTypedData',
      'eth_signTypedData_v4',
      'eth_sign',
      'personal_sign',
    ],
    events: ['accountsChanged'],
  },
}

export type Dapp = Awaited<ReturnType<typeof startDapp>>

/** The real SDK of dapps, on the local relay. */
export async function startDapp({ urls }: Services) {
  const stored = new Map<string, unknown>()
  const client = await SignClient.init({
    relayUrl: `${urls.base.replace('http', 'ws')}/relay`,
    projectId: 'local',
    telemetryEnabled: false,
    logger: walletConnectLog,
    // Or it would share its core with every other client of this process.
    customStoragePrefix: randomUUID(),
    storage: {
      getKeys: async () => [...stored.keys()],
      getEntries: async () => [...stored] as never,
      getItem: async (key) => stored.get(key) as never,
      setItem: async (key, value) => void stored.set(key, value),
      removeItem: async (key) => void stored.delete(key),
    },
    metadata: { name: 'Test Dapp', description: '', url: urls.base, icons: [] },
  })
  client.core.verify.register = async () => '' // it would call the vendor
  const session = () => client.session.getAll().at(-1)

  return {
    session,
    /** The URI for the wallet, and the session or the error that comes of it. */
    async propose(optionalNamespaces: typeof wishes | object = wishes) {
      const { uri, approval } = await client.connect({
        optionalNamespaces: optionalNamespaces as typeof wishes,
      })
      return { uri: uri!, outcome: approval().catch(({ message }: Error) => `Error: ${message}`) }
    },
    /** The result, or "Error: " and what the wallet said. */
    ask: <Result extends string = `0x${string}`>(
      method: string,
      params: unknown[],
      chainId = CELO
    ) =>
      client
        .request<Result>({ topic: session()!.topic, chainId, request: { method, params } })
        .catch(({ message }: Error) => `Error: ${message}` as Result),
    disconnect: () =>
      client.disconnect({ topic: session()!.topic, reason: { code: 6000, message: 'Bye' } }),
    async stop() {
      client.core.heartbeat.stop()
      await client.core.relayer.transportClose()
    },
  }
}
