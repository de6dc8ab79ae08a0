import { type AnalyticsEventName, AppEvents } from 'src/analytics/Events'
import { KeyValueStorePersistor } from 'src/analytics/KeyValueStorePersistor'
import type { PropertiesArgument } from 'src/analytics/Properties'
import { getCurrentUserTraits, type UserTraits } from 'src/analytics/selectors'
import { analyticsEnabledSelector } from 'src/app/selectors'
import {
  DEFAULT_TESTNET,
  E2E_TEST_STATSIG_ID,
  FIREBASE_ENABLED,
  isE2EEnv,
  SEGMENT_API_KEY,
  STATSIG_API_KEY,
  STATSIG_ENV,
} from 'src/config'
import type { Screens } from 'src/navigator/Screens'
import { type AnalyticsClient, createAnalyticsClient } from 'src/platform/analyticsClient'
import type { DeviceInfo } from 'src/platform/deviceInfo'
import { experiments } from 'src/platform/experiments'
import { areUsableConfigs, getDefaultStatsigUser, getMultichainFeatures } from 'src/statsig'
import { currentState } from 'src/store/currentStore'
import { ensureError } from 'src/utils/ensureError'
import { calculateSha256Hash } from 'src/utils/hash'
import { Logger } from 'src/utils/Logger'
import { isPresent } from 'src/utils/types'
import { waitAtMost } from 'src/utils/waiting'

const TAG = 'AppAnalytics'
/** ms that the start waits for the device's facts, and for gates and configs, before it goes on without. */
const START_TIME_LIMIT = 1000

/** ms that a user who removes their account waits for the last events to be sent. */
const FLUSH_TIME_LIMIT = 5000

type Properties = Record<string, unknown>

/** What every event and every screen event carries besides its own properties. */
export interface SuperProps {
  /** ms */
  timestamp: number
  sessionId: string
  userAddress: string | undefined
  celoNetwork: string
  /** Each user trait under its name with an s in front: walletAddress becomes sWalletAddress. */
  [trait: `s${Capitalize<string>}`]: unknown
  statsigEnvironment: typeof STATSIG_ENV
}

const currentUserTraits = () =>
  getCurrentUserTraits(currentState(), getMultichainFeatures().showBalances)

const withPrefix = (name: string) => `s${name.charAt(0).toUpperCase()}${name.slice(1)}`

/** The app's analytics. No call fails its caller, and none waits for the network. */
class AnalyticsOfTheApp {
  private segmentClient?: AnalyticsClient
  private sessionId = ''
  private deviceInfo?: DeviceInfo
  /** Ends when the device's facts are known, or can't be read. */
  private facts = Promise.resolve()
  private currentScreenId?: Screens
  private prevScreenId?: Screens

  /** Starts the analytics client and then the experiments client, which knows the user by the same id. */
  async init(): Promise<void> {
    let start: Promise<void> | undefined
    try {
      this.startSegment()
      this.facts = this.readDeviceInfo()
      start = waitAtMost(START_TIME_LIMIT, this.facts)
    } catch (thrown) {
      const error = ensureError(thrown)
      Logger.error(TAG, `Segment setup error: ${error.message}\n`, error)
    }
    try {
      await this.startStatsig()
    } catch (error) {
      Logger.warn(TAG, 'Statsig setup error', error)
    }
    await start
  }

  private startSegment() {
    if (!SEGMENT_API_KEY) {
      throw new Error('API Key not present, likely due to environment. Skipping enabling')
    }
    this.segmentClient = createAnalyticsClient({
      writeKey: SEGMENT_API_KEY,
      storage: KeyValueStorePersistor,
      withFirebase: FIREBASE_ENABLED,
    })
    Logger.info(TAG, 'Segment Analytics Integration initialized!')
  }

  /** Takes a phone some time: its browser has to start to say its name, and in the background it doesn't. */
  private async readDeviceInfo() {
    try {
      const { getDeviceInfo } = await import('src/platform/deviceInfo')
      this.deviceInfo = await getDeviceInfo()
      this.sessionId = calculateSha256Hash(`${this.deviceInfo.UniqueID}${Date.now()}`)
    } catch (error) {
      Logger.error(TAG, 'getDeviceInfo error', error)
    }
  }

  private async startStatsig() {
    const stableId = isE2EEnv ? E2E_TEST_STATSIG_ID : await this.segmentClient?.anonymousId
    if (!stableId) {
      throw new Error('There is no analytics client to give the anonymous id')
    }
    Logger.debug(TAG, 'Statsig stable ID', stableId)
    await experiments.start({
      key: STATSIG_API_KEY,
      user: getDefaultStatsigUser(),
      stableId,
      environment: STATSIG_ENV,
      isLocal: isE2EEnv,
      timeLimit: START_TIME_LIMIT,
      accepts: areUsableConfigs,
    })
  }

  /** Whether the user lets the app record what they do. */
  isEnabled(): boolean {
    return analyticsEnabledSelector(currentState())
  }

  /** A new id at every launch; empty until the client is ready. */
  getSessionId(): string {
    return this.sessionId
  }

  startSession<Name extends AnalyticsEventName>(name: Name, properties: Properties): void {
    const send = () => this.send(name, { deviceInfo: this.deviceInfo, ...properties })
    if (this.deviceInfo) send()
    else void this.facts.then(send)
    this.requestTrackingPermissionIfNeeded().catch((error) =>
      Logger.error(TAG, 'Failure while requesting tracking permission', error)
    )
  }

  track<Name extends AnalyticsEventName>(
    name: Name,
    ...[properties]: PropertiesArgument<Name>
  ): void {
    this.send(name, properties)
  }

  /** Nothing when nothing may be recorded, or nobody is there to do it. */
  private clientFor(what: string, ...details: unknown[]) {
    if (!this.isEnabled()) {
      Logger.debug(TAG, `Analytics is disabled, not tracking ${what}`, ...details)
      return undefined
    }
    if (!this.segmentClient) {
      Logger.debug(TAG, `There is no analytics client, not tracking ${what}`, ...details)
    }
    return this.segmentClient
  }

  private send(name: AnalyticsEventName, properties?: Properties) {
    const client = this.clientFor(`event ${name}`, properties)
    if (!client) return
    this.reporting(`Failed to track event ${name}`, () => {
      const allProperties = { ...this.getSuperProps(), ...properties }
      Logger.info(TAG, `Tracking event ${name}`)
      return client.track(name, allProperties)
    })
  }

  identify(userId: string | null | undefined, traits: UserTraits): void {
    if (!userId) return
    const client = this.clientFor(`user ${userId}`)
    if (!client) return
    const known = Object.entries(traits).filter(([, value]) => isPresent(value))
    this.reporting(`Failed to identify user ${userId}`, () =>
      client.identify(userId, Object.fromEntries(known))
    )
  }

  page(screenId: Screens, properties: Properties = {}): void {
    const client = this.clientFor(`screen ${screenId}`)
    if (!client) return
    if (screenId !== this.currentScreenId) {
      this.prevScreenId = this.currentScreenId
      this.currentScreenId = screenId
    }
    this.reporting('Error tracking page', () =>
      client.screen(screenId, { ...this.getSuperProps(), ...properties })
    )
  }

  /** Sends what is still held and forgets the user. */
  async reset(): Promise<void> {
    if (!this.segmentClient) {
      Logger.debug(TAG, 'There is no analytics client, nothing to reset')
      return
    }
    try {
      // What a dead network keeps is sent by a later start.
      await waitAtMost(FLUSH_TIME_LIMIT, this.segmentClient.flush())
      await this.segmentClient.reset()
    } catch (error) {
      Logger.error(TAG, 'Error resetting analytics', error)
    }
  }

  async requestTrackingPermissionIfNeeded(): Promise<void> {
    const { trackingPermission } = await import('src/platform/trackingPermission')
    if (!trackingPermission.isNeeded || isE2EEnv) {
      return
    }
    const currentPermission = await trackingPermission.status()
    Logger.debug(TAG, `iOS tracking permission: ${currentPermission}`)
    if (currentPermission !== 'denied') {
      return
    }
    Logger.debug(TAG, 'iOS requesting tracking permission')
    this.track(AppEvents.request_tracking_permission_started, { currentPermission })
    const newPermission = await trackingPermission.request()
    Logger.debug(TAG, `iOS tracking permission after request: ${newPermission}`)
    this.track(
      newPermission === 'granted'
        ? AppEvents.request_tracking_permission_accepted
        : AppEvents.request_tracking_permission_declined,
      { newPermission }
    )
  }

  getSuperProps(): SuperProps {
    const traits = currentUserTraits()
    const prefixed = Object.entries({
      ...traits,
      currentScreenId: this.currentScreenId,
      prevScreenId: this.prevScreenId,
    }).map(([name, value]) => [withPrefix(name), value])
    return {
      timestamp: Date.now(),
      sessionId: this.sessionId,
      userAddress: traits.walletAddress,
      celoNetwork: DEFAULT_TESTNET,
      ...Object.fromEntries(prefixed),
      statsigEnvironment: STATSIG_ENV,
    }
  }

  /** Runs it without anyone waiting; a failure reaches the log alone. */
  private async reporting(message: string, call: () => Promise<void>) {
    try {
      await call()
    } catch (error) {
      Logger.error(TAG, message, error)
    }
  }
}

const heldMethods = new Set<string | symbol>(['startSession', 'track', 'identify', 'page'])

/**
 * Features record events from the first moment on. What they call before `init` has settled is kept and
 * then run in the same order, as if it were called at that later time.
 */
function withStartupQueue(analytics: AnalyticsOfTheApp): AnalyticsOfTheApp {
  let hasSettled = false
  const held: (() => void)[] = []

  return new Proxy(analytics, {
    get(target, name, proxy) {
      const member = Reflect.get(target, name, proxy)
      if (hasSettled || typeof member !== 'function') {
        return member
      }
      if (name === 'init') {
        return async () => {
          await target.init()
          hasSettled = true
          for (const call of held.splice(0)) {
            try {
              call()
            } catch (error) {
              Logger.error(TAG, 'A queued call failed', error)
            }
          }
        }
      }
      if (heldMethods.has(name)) {
        return (...args: unknown[]) => {
          held.push(() => member.apply(proxy, args))
          Logger.debug(TAG, `Queued call to ${String(name)}`, ...args)
        }
      }
      return member
    },
  })
}

export const AppAnalytics = withStartupQueue(new AnalyticsOfTheApp())
