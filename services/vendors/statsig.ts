import data from '../data/statsig.json'
import { Reply, type Request } from '../http'
import type { Service } from '../service'

type Values = Record<string, unknown>

/** Its browser client sends the text of a request as reversed base64, and says so in the query. */
function decode({ query, text }: Request) {
  const isEncoded = query.get('se') === '1'
  const plain = isEncoded ? Buffer.from([...text].reverse().join(''), 'base64').toString() : text
  return JSON.parse(plain)
}

/**
 * Gates and configs of data/statsig.json. Tests change them at /test/gates and /test/configs, and
 * read the events at /test/experimentEvents.
 */
export function statsigService(): Service {
  let gates: Values = data.gates
  let configs: Values = data.configs
  let changedAt = Date.now()
  const events: object[] = []

  const evaluations = (values: Values) =>
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [
        name,
        { name, value, rule_id: 'local', group: 'local', secondary_exposures: [] },
      ])
    )

  return {
    reset: () => {
      gates = data.gates
      configs = data.configs
      changedAt = Date.now()
      events.length = 0
    },
    routes: {
      'POST /statsig/v1/initialize': () => ({
        feature_gates: evaluations(gates),
        dynamic_configs: evaluations(configs),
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
        gates = { ...gates, ...json() }
        changedAt = Date.now()
        return new Reply(200)
      },
      'POST /test/configs': ({ json }) => {
        configs = { ...configs, ...json() }
        changedAt = Date.now()
        return new Reply(200)
      },
    },
  }
}
