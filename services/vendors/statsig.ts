import { Reply, type Request } from '../http'
import type { Context, Service } from '../service'
import { networkIds } from '../tokens'
import { atOrigin } from './atOrigin'

type Values = Record<string, unknown>

const openGates = { show_positions: true, show_claim_shortcuts: true, allow_hooks_preview: true }

/** What the wallet offers on every network. */
const features =
  'showBalances showSend showSwap showTransfers showNfts showPositions showShortcuts showCico showWalletConnect'
const multiChainFeatures = Object.fromEntries(
  features.split(' ').map((feature) => [feature, networkIds])
)

/** Its browser client sends the text of a request as reversed base64, and says so in the query. */
function decode({ query, text }: Request) {
  const isEncoded = query.get('se') === '1'
  const plain = isEncoded ? Buffer.from([...text].reverse().join(''), 'base64').toString() : text
  return JSON.parse(plain)
}

/**
 * Gates and configs, those of the other stand-ins among them. Tests change them at /test/gates and /test/configs, and
 * read the events at /test/experimentEvents.
 */
export function statsigService({ keep, services }: Context): Service {
  const changed = keep('experiments', { gates: {} as Values, configs: {} as Values })
  let changedAt = Date.now()
  const events: object[] = []

  const gates = () =>
    Object.assign({}, openGates, ...services().map(({ gates }) => gates), changed.gates)
  const configs = () => {
    const all: Record<string, object> = { multi_chain_features: multiChainFeatures }
    for (const [name, fields] of services().flatMap(({ configs = {} }) =>
      Object.entries(configs)
    )) {
      all[name] = { ...all[name], ...fields }
    }
    return { ...all, ...changed.configs }
  }

  const evaluations = (values: Values) =>
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [
        name,
        { name, value, rule_id: 'local', group: 'local', secondary_exposures: [] },
      ])
    )

  return {
    reset: () => {
      changedAt = Date.now()
      events.length = 0
    },
    routes: {
      'POST /statsig/v1/initialize': ({ origin }) => ({
        feature_gates: evaluations(gates()),
        dynamic_configs: evaluations(atOrigin(configs(), origin)),
        layer_configs: {},
        has_updates: true,
        hash_used: 'none',
        time: changedAt,
      }),
      'POST /statsig/v1/rgstr': (request) => {
        events.push(...(decode(request).events ?? []))
        return new Reply(202, { success: true })
      },
      'GET /test/experimentEvents': () => events,
      'POST /test/gates': ({ json }) => {
        Object.assign(changed.gates, json())
        changedAt = Date.now()
        return new Reply(200)
      },
      'POST /test/configs': ({ json }) => {
        Object.assign(changed.configs, json())
        changedAt = Date.now()
        return new Reply(200)
      },
    },
  }
}
