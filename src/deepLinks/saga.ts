import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { openDeepLink } from 'src/app/actions'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeEvery } from 'typed-redux-saga'

/** No link cancels another: an invitation must be noted also when a pay link waited behind it. */
export function* deepLinksSaga() {
  const handleDeepLink = lazily(
    () => import('src/deepLinks/routingSaga'),
    'handleDeepLink',
    () => [showError(ErrorMessages.FETCH_FAILED)]
  )
  yield* takeEvery(openDeepLink, safely(handleDeepLink))
}
