import { randomUUID } from 'node:crypto'
import { EthereumProvider } from '@walletconnect/ethereum-provider'
import { SignClient } from '@walletconnect/sign-client'
import { BrowserProvider } from 'ethers'
import type { Services } from 'services/start'
import { walletConnectLog } from 'src/platform/walletConnectLog'
import { until } from 'testing/until'

export const CELO = 'eip155:44787'
export const ETHEREUM = 'eip155:11155111'
export const ARBITRUM = 'eip155:421614'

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

/** What dapp and wallet send each other. */
export interface Message {
  id: number
  method: string
  params: Record<string, unknown>
}

export type Dapp = Awaited<ReturnType<typeof startDapp>>

function settings({ urls }: Services) {
  const stored = new Map<string, unknown>()
  return {
    relayUrl: `${urls.base.replace('http', 'ws')}/relay`,
    projectId: 'local',
    telemetryEnabled: false,
    logger: walletConnectLog,
    // With the usual prefix this client would share its core with every other one of the process.
    customStoragePrefix: randomUUID(),
    storage: {
      getKeys: async () => [...stored.keys()],
      getEntries: async () => [...stored] as never,
      getItem: async (key: string) => stored.get(key) as never,
      setItem: async (key: string, value: unknown) => void stored.set(key, value),
      removeItem: async (key: string) => void stored.delete(key),
    },
    metadata: { name: 'Test Dapp', description: '', url: urls.base, icons: [] },
  }
}

/** The real SDK of dapps, on the local relay. */
export async function startDapp(services: Services) {
  const client = await SignClient.init(settings(services))
  client.core.verify.register = async () => '' // it would call the vendor
  const session = () => client.session.getAll().at(-1)
  let hasStopped = false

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
    async ask<Result extends string = `0x${string}`>(
      method: string,
      params: unknown[],
      chainId = CELO
    ) {
      let answer: string | undefined
      client
        .request<Result>({ topic: session()!.topic, chainId, request: { method, params } })
        .catch(({ message }: Error) => `Error: ${message}`)
        .then((given) => (answer = given))
      await until(() => answer || hasStopped).catch(() => {})
      return (answer ?? `Error: No answer to ${method}`) as Result
    },
    /** Has the next message put something else into its envelope than a sound client would. */
    damageNext(damage: (message: Message) => unknown) {
      const { crypto } = client.core
      const { encode } = crypto
      crypto.encode = (topic, message, options) => {
        crypto.encode = encode
        return encode(topic, damage(message as unknown as Message) as typeof message, options)
      }
    },
    /** Sends what no sound client would: a text goes as it is, which nobody can decode. */
    async send(topic: string, message: object | string) {
      const { crypto, relayer } = client.core
      const encoded =
        typeof message === 'string'
          ? message
          : await crypto.encode(topic, { jsonrpc: '2.0', ...message } as never)
      await relayer.publish(topic, encoded, { ttl: 300, tag: 1108 })
    },
    ping: () => client.ping({ topic: session()!.topic }),
    disconnect: () =>
      client.disconnect({ topic: session()!.topic, reason: { code: 6000, message: 'Bye' } }),
    async stop() {
      hasStopped = true
      client.core.heartbeat.stop()
      await client.core.relayer.transportClose()
    },
  }
}

export type EthersDapp = Awaited<ReturnType<typeof startEthersDapp>>

/**
 * What most dapps are made of: ethers, over the SDK's Ethereum provider. It starts on Celo. Of the provider
 * `package.json` leaves out the window with the QR code, which is 80 packages.
 */
export async function startEthersDapp(services: Services) {
  const { api, rpc } = services.urls
  const provider = await EthereumProvider.init({
    ...settings(services),
    showQrModal: false,
    disableProviderPing: true,
    optionalChains: [numberOf(CELO), numberOf(ARBITRUM)],
    rpcMap: {
      [numberOf(CELO)]: rpc['celo-alfajores'],
      [numberOf(ARBITRUM)]: `${api}/rpc/arbitrum-sepolia`, // the one that wants no key
    },
  })
  const { core } = provider.signer.client
  core.verify.register = async () => '' // it would call the vendor

  return {
    /** What ethers is built on: for requests that it wouldn't make. */
    provider,
    client: new BrowserProvider(provider, 'any'),
    /** The URI for the wallet, and what comes of it. */
    async connect() {
      const uri = new Promise<string>((resolve) => provider.once('display_uri', resolve))
      const outcome = provider.connect()
      return { uri: await uri, outcome }
    },
    extend: () => provider.signer.client.extend({ topic: provider.session!.topic }),
    async stop() {
      core.heartbeat.stop()
      await core.relayer.transportClose()
    },
  }
}

const numberOf = (chainId: string) => Number(chainId.split(':')[1])
