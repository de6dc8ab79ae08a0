import type { Address } from 'viem'
import type { Chain } from './chains/chain'
import type { History } from './chains/history'
import type { Placement } from './contracts/placement'
import type { Html } from './html'
import type { Request, Routes, Sockets } from './http'
import type { Keep } from './keeper'
import type { NetworkId } from './tokens'

/** What a stand-in that needs no chain gets. */
export interface Context {
  /** State that outlives a restart and that a reset takes back. The name is that of its file. */
  keep: Keep
  /** Another stand-in, by the function that makes it: there is one of each. */
  use: <Made extends Service>(standIn: (world: this) => Made) => Made
  /** Every stand-in. Not to be asked while they are being made. */
  services: () => Service[]
}

/** What every stand-in gets. */
export interface World extends Context {
  chains: Record<NetworkId, Chain>
  histories: Record<NetworkId, History>
  /** Where the app is served, when that is known: for links that open it. */
  appUrl?: string
}

type Values = Record<string, unknown>

/** One stand-in. In what it switches on, "{origin}" stands for the address of the services. */
export interface Service {
  /** What the app calls, and under "/test" the controls for tests and for the page. */
  routes?: Routes
  sockets?: Sockets
  /** Each piece of code, storage and money is written once, also into a world that is older. */
  contracts?: Placement[]
  /** What takes transactions to set up: each runs once in a world's life, after the contracts. */
  seeds?: Record<string, () => Promise<unknown>>
  /** Gives a new wallet what it needs to try the feature. */
  welcome?: (address: Address) => Promise<unknown>
  gates?: Record<string, boolean>
  /** Several stand-ins may each give fields of one config. */
  configs?: Record<string, Values>
  remoteConfig?: Record<string, string>
  /** Nodes of the realtime database, by their paths. */
  database?: Values
  /** Its part of the page of the outside world. */
  section?: { title: string; body: (request: Request) => Html | Promise<Html> }
  /** Runs at every start, when the chains are ready: takes up what was under way. */
  start?: () => unknown
  /** Forgets what it holds outside `keep`. */
  reset?: () => void
  /** Ends its timers. */
  stop?: () => unknown
}

export type StandIn = (world: World) => Service
