import { startsWithoutWaiting } from 'src/app/failedStarts'
import type { PersistedState } from 'src/store/migrations/createMigrate'

/** The stored state; after starts that ended in an error without what came from outside and waits. */
export async function readWaiting(
  state: PersistedState | undefined
): Promise<PersistedState | undefined> {
  if (!state || !(await startsWithoutWaiting())) return state
  return {
    ...state,
    app: { ...state.app, pendingDeepLinks: [] },
    walletConnect: { ...state.walletConnect, pendingActions: [], pendingSessions: [] },
  }
}
