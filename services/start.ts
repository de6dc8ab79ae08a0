import { freePort } from '../scripts/ports'
import { accountService } from './api/account'
import { dataRoutes } from './api/data'
import { feedRoutes } from './api/feed'
import { hooksService } from './api/hooks'
import { CeloChain } from './chains/celo'
import { Chain } from './chains/chain'
import { History } from './chains/history'
import { rpcRoutes } from './chains/rpc'
import { HttpServer } from './http'
import { pages } from './pages'
import type { Service } from './service'
import { testControls } from './testControls'
import { type NetworkId, networkIds } from './tokens'
import { firebaseService } from './vendors/firebase'
import { firebaseInstallations } from './vendors/firebaseInstallations'
import { helpDeskService } from './vendors/helpDesk'
import { segmentService } from './vendors/segment'
import { sentryService } from './vendors/sentry'
import { statsigService } from './vendors/statsig'

const DEFAULT_PORT = 4310

export interface Options {
  /** Wanted port, 0 for any; the next free one is taken when it isn't free. */
  port?: number
  /** Milliseconds that a transaction waits for its block. */
  blockTime?: number
}

async function startChains(blockTime: number) {
  const chains = await Promise.all(
    networkIds.map(async (networkId) => [
      networkId,
      networkId === 'celo-alfajores'
        ? await CeloChain.start(networkId, blockTime, ['--celo'])
        : await Chain.start(networkId, blockTime),
    ])
  )
  return Object.fromEntries(chains) as Record<NetworkId, Chain>
}

/** Addresses of everything that runs, as the build settings of the app want them. */
function urlsAt(port: number) {
  const base = `http://localhost:${port}`
  return {
    base,
    api: `${base}/api`,
    data: `${base}/data`,
    liquidity: `${base}/liquidity`,
    helpDesk: `${base}/helpdesk`,
    /** Origins: "/v2/" follows, except for Celo. */
    rpc: Object.fromEntries(networkIds.map((id) => [id, `${base}/rpc/${id}`])) as Record<
      NetworkId,
      string
    >,
    segment: `${base}/segment/v1`,
    statsig: `${base}/statsig/v1`,
    /** "/v1/projects/..." for the remote configuration, "/database/NODE.json" for the database. */
    firebase: `${base}/firebase`,
    test: `${base}/test`,
  }
}

/** Starts the local chains and the stand-ins of the outside services, all on one port. */
export async function startServices({ port = DEFAULT_PORT, blockTime = 1000 }: Options = {}) {
  const chains = await startChains(blockTime)
  const histories = Object.fromEntries(
    networkIds.map((networkId) => [networkId, new History(chains[networkId])])
  ) as Record<NetworkId, History>

  const reset = async () => {
    await Promise.all(Object.values(chains).map((chain) => chain.reset()))
    for (const part of [server, ...Object.values(histories), ...services]) {
      part.reset?.()
    }
  }
  const services: Service[] = [
    { routes: rpcRoutes(chains) },
    { routes: dataRoutes(chains, histories) },
    { routes: feedRoutes(histories) },
    accountService(Object.values(chains)),
    hooksService,
    helpDeskService(),
    segmentService(),
    statsigService(),
    sentryService(),
    firebaseService(),
    firebaseInstallations,
    pages,
    testControls(chains, () => server, reset),
  ]
  const server = new HttpServer(Object.assign({}, ...services.map(({ routes }) => routes)))
  const taken = await server.listen(port && (await freePort(port, 'the local services')))
  return {
    urls: urlsAt(taken),
    chains,
    reset,
    stop: async () => {
      await Promise.all([server.close(), ...Object.values(chains).map((chain) => chain.stop())])
    },
  }
}

export type Services = Awaited<ReturnType<typeof startServices>>

async function main() {
  const { urls, stop } = await startServices()
  console.info(`Local services run at ${urls.base}`)
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => stop().then(() => process.exit()))
  }
}

if (require.main === module) {
  main().catch((error) => {
    console.error(error)
    process.exit(1)
  })
}
