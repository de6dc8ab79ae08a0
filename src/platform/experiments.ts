import type { StatsigClient, StorageProvider } from '@statsig/js-client'
import { AppState } from 'react-native'
import { buildSetting } from 'src/buildSettings'
import { keyValueStore } from 'src/platform/keyValueStore'
import { whenLoaded } from 'src/platform/whenLoaded'
import { isRecord } from 'src/utils/types'
import { waitAtMost } from 'src/utils/waiting'

/** A remote config or the parameters of an experiment. */
export interface RemoteValues {
  /** False while nothing is known yet and the first answer is under way. */
  isInitialized: boolean
  /** The service has told its values, now or at an earlier start. */
  isAnswered: boolean
  /** The value, or the fallback when there is none or one of another kind (text, number, list...). */
  get: <Value>(key: string, fallback: Value) => Value
}

interface ExperimentsUser {
  userID?: string
  custom: Record<string, string | number | undefined>
}

interface StartOptions {
  key: string
  user: ExperimentsUser
  /** Names the installation, with or without a wallet. */
  stableId: string
  environment: { tier: string }
  /** Asks no service: only local overrides say anything. */
  isLocal: boolean
  /** ms to wait for the service's first answer. Any answer is still taken when it comes later. */
  timeLimit: number
  /** Whether the app can live with these configs, whose names the service doesn't tell. */
  accepts: (configs: object[]) => boolean
}

let client: StatsigClient | undefined
let installation = ''
/** The user may change while the client's code is still on its way. */
let newestUser: ExperimentsUser | undefined
let newestUpdate = 0

/** ms that a change of the user waits for its values. */
const UPDATE_TIME_LIMIT = 3000

// Without a connection the client tries again for seconds. Who waits for it is told at once, and why.
let tellUnreachable = (_reason: unknown) => {}
const unreachable = () =>
  new Promise<unknown>((resolve) => {
    tellUnreachable = resolve
  })

/** Counts the service's answers. */
let version = 0
const listeners = new Set<() => void>()

const gateOverrides = new Map<string, boolean>()

/** The client wants its records at once, so they are read whole before it starts. */
async function readStorage(): Promise<StorageProvider> {
  const STORED_UNDER = 'experiments'
  const records = await keyValueStore
    .get(STORED_UNDER)
    .then((text) => new Map<string, string>(text ? JSON.parse(text) : []))
    .catch(() => new Map<string, string>())
  const save = () => {
    // The stored records are for the next start, so this run can do without them.
    keyValueStore.set(STORED_UNDER, JSON.stringify([...records])).catch(() => {})
  }
  return {
    isReady: () => true,
    isReadyResolver: () => null,
    getProviderName: () => 'keyValueStore',
    getItem: (key) => records.get(key) ?? null,
    setItem: (key, value) => {
      records.set(key, value)
      save()
    },
    removeItem: (key) => {
      records.delete(key)
      save()
    },
    getAllKeys: () => [...records.keys()],
  }
}

function started(): StatsigClient {
  if (!client) {
    throw new Error('The experiments client has not been started')
  }
  return client
}

const hasNoValues = (reason: string) => /^(Uninitialized|Loading|NoValues)/.test(reason)

const withStableId = (user: ExperimentsUser) => ({ ...user, customIDs: { stableID: installation } })

const valuesOf = ({
  details,
  get,
}: ReturnType<StatsigClient['getDynamicConfig']>): RemoteValues => ({
  isInitialized: !/^(Uninitialized|Loading)/.test(details.reason),
  isAnswered: !hasNoValues(details.reason),
  get: (key, fallback) => get(key, fallback) as typeof fallback,
})

/**
 * The client would store any reply, and lose the good one that it had. A reply may also say that nothing
 * is new, or only what is.
 */
async function checkAnswer(answer: Response, accepts: StartOptions['accepts']) {
  if (answer.status !== 200) return
  const reply = await answer.clone().json()
  if (reply?.has_updates === false) return
  const { feature_gates: gates, dynamic_configs: configs, is_delta: isDelta } = reply ?? {}
  const values = isRecord(configs)
    ? Object.values(configs).map((config) => isRecord(config) && config.value)
    : []
  if (
    !isRecord(gates) ||
    !isRecord(configs) ||
    (!values.length && !isDelta) ||
    !accepts(values.filter(isRecord))
  ) {
    throw new Error('The experiments service gave a broken answer')
  }
}

async function startClient({
  key,
  user,
  stableId,
  environment,
  isLocal,
  accepts,
}: Omit<StartOptions, 'timeLimit'>) {
  const [{ StatsigClient, LogLevel }, storageProvider] = await Promise.all([
    whenLoaded(() => import('@statsig/js-client')),
    readStorage(),
  ])
  const api = buildSetting('STATSIG_API_URL')
  installation = stableId
  const sdkUser = withStableId(newestUser ?? user)
  client = new StatsigClient(key, sdkUser, {
    environment,
    storageProvider,
    logLevel: LogLevel.Error,
    // An event tells what the app says of the user, not the page's address.
    includeCurrentPageUrlWithEvents: false,
    networkConfig: {
      preventAllNetworkTraffic: isLocal,
      networkOverrideFunc: async (url, request) => {
        const isForValues = url.includes('/initialize')
        try {
          const answer = await fetch(url, request)
          if (isForValues) await checkAnswer(answer, accepts)
          return answer
        } catch (error) {
          if (isForValues) tellUnreachable(error)
          throw error
        }
      },
      ...(api && { api, sdkExceptionUrl: `${api}/sdk_exception` }),
    },
  })
  AppState.addEventListener('change', (state) => {
    if (state !== 'active') {
      client?.flush()
    }
  })
  client.on('values_updated', ({ status }) => {
    if (status !== 'Ready') return
    version++
    for (const listener of listeners) listener()
  })
  const answer = client.initializeAsync()
  // What an earlier start was told will do meanwhile: on a slow connection an answer takes a second.
  if (!client.dataAdapter.getDataSync(sdkUser)) await answer
}

/** Feature gates, dynamic configs and experiments. Reads answer at once, and throw until there is something to answer from. */
export const experiments = {
  /** Identifies this installation to the service; empty until it has started. */
  stableId: (): string => installation,

  hasStarted: (): boolean => client !== undefined,

  async start({ timeLimit, ...options }: StartOptions): Promise<void> {
    await waitAtMost(timeLimit, Promise.race([startClient(options), unreachable()]))
  },

  /** Fetches what holds for the user as they are now. Until it is there, the values held before go on. */
  async updateUser(user: ExperimentsUser): Promise<void> {
    newestUser = user
    const { dataAdapter } = started()
    const update = ++newestUpdate
    const sdkUser = withStableId(user)
    const askedAt = Date.now()
    const reason = await Promise.race([
      dataAdapter.prefetchData(sdkUser, { timeoutMs: UPDATE_TIME_LIMIT }).then(() => undefined),
      unreachable(),
    ])
    const answer = dataAdapter.getDataSync(sdkUser)
    if (!answer || answer.receivedAt < askedAt) {
      throw reason ?? new Error('The experiments service gave no values for the user')
    }
    if (update === newestUpdate) {
      started().updateUserSync(sdkUser, { disableBackgroundCacheRefresh: true })
    }
  },

  version: () => version,

  /** Calls back when `version` has changed. */
  subscribe(listener: () => void): () => void {
    listeners.add(listener)
    return () => listeners.delete(listener)
  },

  checkGate(name: string): boolean {
    const override = gateOverrides.get(name)
    if (override !== undefined) {
      return override
    }
    const gate = started().getFeatureGate(name)
    if (hasNoValues(gate.details.reason)) {
      throw new Error(`The experiments client has no values: ${gate.details.reason}`)
    }
    return gate.value
  },

  getConfig: (name: string): RemoteValues => valuesOf(started().getDynamicConfig(name)),
  getExperiment: (name: string): RemoteValues => valuesOf(started().getExperiment(name)),

  /** Opens or closes a gate from now on, whatever the service says. */
  overrideGate(name: string, value: boolean): void {
    gateOverrides.set(name, value)
  },
  removeGateOverrides(): void {
    gateOverrides.clear()
  },
}
