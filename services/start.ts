import { parseArgs } from 'node:util'
import { freePort } from '../scripts/ports'
import { assemble } from './assemble'
import { CeloChain } from './chains/celo'
import { Chain } from './chains/chain'
import { History } from './chains/history'
import { OpStackChain } from './chains/opStack'
import { place } from './contracts/placement'
import { Keeper } from './keeper'
import { standIns } from './list'
import type { StandIn } from './service'
import { testControls } from './testControls'
import { type NetworkId, networkIds, OP_STACK } from './tokens'

const DEFAULT_PORT = 4310
/** Where the world of a person who tries the app is kept. */
export const WORLD_FOLDER = '.world'

export interface Options {
  /** Wanted port, 0 for any; the next free one is taken when it isn't free. */
  port?: number
  /** Milliseconds that a transaction waits for its block. */
  blockTime?: number
  /** Where everything is kept over a restart. Without it nothing is written. */
  folder?: string
  /** Forgets what the folder holds. */
  fresh?: boolean
  /** Where the app is served, for links that open it. */
  appUrl?: string
  /** Stand-ins beside those of the list. */
  more?: StandIn[]
}

async function startChains(blockTime: number, keeper: Keeper) {
  const chains = await Promise.all(
    networkIds.map(async (networkId) => [
      networkId,
      networkId === 'celo-alfajores'
        ? await CeloChain.start(networkId, blockTime, keeper, ['--celo'])
        : await (OP_STACK.includes(networkId) ? OpStackChain : Chain).start(
            networkId,
            blockTime,
            keeper
          ),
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
export async function startServices(options: Options = {}) {
  const { port = DEFAULT_PORT, blockTime = 1000, folder, fresh, appUrl, more = [] } = options
  const keeper = new Keeper(folder, { fresh })
  const chains = await startChains(blockTime, keeper)
  const histories = Object.fromEntries(
    networkIds.map((networkId) => [networkId, new History(chains[networkId])])
  ) as Record<NetworkId, History>
  const onEveryChain = (work: (chain: Chain) => Promise<unknown>) =>
    Promise.all(Object.values(chains).map(work))

  const placed = keeper.keep('placed', new Map<string, string>())
  const seeded = keeper.keep('seeded', new Set<string>())
  /** Adds what the world lacks: everything to a new one, to a kept one what is newer. */
  const setUp = async () => {
    const placements = services.flatMap(({ contracts = [] }) => contracts)
    await onEveryChain((chain) => place(chain, placements, placed))
    keeper.save()
    for (const [name, seed] of services.flatMap(({ seeds = {} }) => Object.entries(seeds))) {
      if (!seeded.has(name)) await seed()
      seeded.add(name)
    }
    keeper.save()
  }
  const reset = async (): Promise<void> => {
    await onEveryChain((chain) => chain.reset())
    for (const part of [keeper, server, ...Object.values(histories), ...services]) {
      part.reset?.()
    }
    await setUp()
  }
  const stop = async () => {
    await Promise.all([server.close(), ...services.map((service) => service.stop?.())])
    await onEveryChain((chain) => chain.stop())
    keeper.close()
  }

  const controls: StandIn = testControls(() => server, reset)
  const { world, server } = assemble(keeper, { chains, histories, appUrl }, [
    ...standIns,
    ...more,
    controls,
  ])
  const services = world.services()
  try {
    await setUp()
    await Promise.all(services.map((service) => service.start?.()))
    const taken = await server.listen(port && (await freePort(port, 'the local services')))
    return { urls: urlsAt(taken), chains, use: world.use, reset, stop }
  } catch (error) {
    await stop()
    throw error
  }
}

export type Services = Awaited<ReturnType<typeof startServices>>

async function main() {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: String(DEFAULT_PORT) },
      folder: { type: 'string', default: WORLD_FOLDER },
      fresh: { type: 'boolean' },
    },
  })
  const { urls, stop } = await startServices({ ...values, port: Number(values.port) })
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
