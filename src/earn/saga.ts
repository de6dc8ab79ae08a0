import { depositError, depositStart, withdrawError, withdrawStart } from 'src/earn/slice'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeading } from 'typed-redux-saga'

export function* earnSaga() {
  const load = () => import('src/earn/submitSagas')
  yield* takeLeading(
    depositStart,
    safely(lazily(load, 'depositSubmitSaga', () => [depositError()]))
  )
  yield* takeLeading(
    withdrawStart,
    safely(lazily(load, 'withdrawSubmitSaga', () => [withdrawError()]))
  )
}
