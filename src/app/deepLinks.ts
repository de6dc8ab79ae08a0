import type { openDeepLink } from 'src/app/actions'
import { Logger } from 'src/utils/Logger'
import { redactUrl } from 'src/utils/redactUrl'

const TAG = 'app/saga'

/** Goes where a link of the app leads. No feature takes links yet, so all it does is tell the log. */
export function handleDeepLink({ payload: { deepLink } }: ReturnType<typeof openDeepLink>) {
  Logger.warn(TAG, 'No screen takes this deep link', redactUrl(deepLink))
}
