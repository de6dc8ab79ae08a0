import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { restart } from 'src/platform/restart'
import { flushState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'

const TAG = 'utils/AppRestart/restartApp'

/** The text of every restart button. */
export const RESTART_APP_I18N_KEY = 'restartApp'

/** Starts the app again from its entry; it then goes on with the state as it is now. */
export function restartApp() {
  AppAnalytics.track(AppEvents.user_restart)
  Logger.info(TAG, 'Restarting app')
  flushState()
    .catch(() => {}) // logged where it failed; a restart is still what the user asked for
    .then(restart)
    .catch((error) => Logger.error(TAG, 'Failed to restart', error))
}
