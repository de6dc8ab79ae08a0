import { startsWithoutWaiting } from 'src/app/failedStarts'
import type { PersistedState } from 'src/store/migrations/createMigrate'

/** The stored state without dapps' questions and links that wait, when the last starts ended in an error. */
export async function leaveWaitingAside(
  state: PersistedState | undefined
): Promise<PersistedState | undefined> {
  if (!state || !(await startsWithoutWaiting())) return state
  return {
    ...state,
    app: { ...(state.app as object), pendingDeepLinks: [] },
    walletConnect: {
      ...(state.walletConnect as object),
      pendingActions: [],
      pendingSessions: [],
    },
  }
}
