import { type HttpServer, type Override, Reply } from './http'
import type { StandIn } from './service'
import { knownNetwork } from './tokens'

/** What tests do to the chains and the server. The other services have controls of their own. */
export const testControls =
  (server: () => HttpServer, reset: () => Promise<void>): StandIn =>
  ({ chains }) => ({
    routes: {
      'POST /test/reset': async () => {
        await reset()
        return new Reply(200)
      },

      /** {networkId, milliseconds}: how long transactions wait for their block from now on. */
      'POST /test/blockTime': ({ json }) => {
        const { networkId, milliseconds } = json<{ networkId: string; milliseconds: number }>()
        chains[knownNetwork(networkId)].blockTime = milliseconds
        return new Reply(200)
      },

      /**
       * {path, about, status, delay, body, isLost, isLasting}: the next answer of a path, to a request that holds
       * the text `about`. A delay alone keeps the true one, and `isLost` has the work done without an answer.
       * With `isLasting` it is that of all requests, until "/asBefore".
       */
      'POST /test/next': ({ json }) => {
        const { path, ...override } = json<Override & { path: string }>()
        server().overrideNext(path, override)
        return new Reply(200)
      },

      /** {path}: it answers by itself again. */
      'POST /test/asBefore': ({ json }) => {
        server().endOverrides(json<{ path: string }>().path)
        return new Reply(200)
      },
    },
  })
