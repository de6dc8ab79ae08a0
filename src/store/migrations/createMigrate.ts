import { Logger } from 'src/utils/Logger'

const TAG = 'store/migrations'

/** The stored state: slices by key, and the version of the state's shape at which they were written. */
// biome-ignore lint/suspicious/noExplicitAny: every version has a shape of its own
export type PersistedState = { _persist?: { version?: number } } & Record<string, any>
export type Migration = (state: PersistedState) => PersistedState
/** Step N brings a state from version N - 1 to version N; step 0 takes one without a version. */
export type Migrations = Record<number, Migration>

/** The current version of the state's shape, which is the number of the last step. */
export const STATE_VERSION = 235

/** The steps' code didn't arrive. Nothing is wrong with the stored state, so it must stay as it is. */
export class MigrationsUnavailableError extends Error {}

/**
 * Makes the function that brings a stored state to the current version.
 * @param table the steps, or what loads them: that is called for an older state only.
 */
export function createMigrate(table: Migrations | (() => Promise<Migrations>)) {
  return async (
    state: PersistedState | undefined,
    currentVersion: number
  ): Promise<PersistedState | undefined> => {
    if (!state) {
      Logger.info(TAG, 'no inbound state, skipping migration')
      return undefined
    }
    try {
      const inboundVersion = state._persist?.version ?? -1
      if (inboundVersion === currentVersion) {
        Logger.info(TAG, 'versions match, noop migration')
        return state
      }
      if (inboundVersion > currentVersion) {
        Logger.error(TAG, 'downgrading version is not supported')
        return state
      }
      const steps = typeof table === 'function' ? await table().catch(unavailable) : table
      const migrationKeys = Object.keys(steps)
        .map(Number)
        .filter((version) => version > inboundVersion && version <= currentVersion)
        .sort((a, b) => a - b)
      Logger.info(TAG, 'migrationKeys', migrationKeys)
      if (migrationKeys.at(-1) !== currentVersion) {
        throw new Error(`No migration to version ${currentVersion}`)
      }
      return migrationKeys.reduce((migrated, versionKey) => {
        Logger.info(TAG, 'running migration for versionKey', versionKey)
        return steps[versionKey]!(migrated)
      }, state)
    } catch (error) {
      Logger.error(TAG, 'Failed to migrate state', error)
      throw error
    }
  }
}

function unavailable(cause: unknown): never {
  throw new MigrationsUnavailableError('Could not load the migrations', { cause })
}
