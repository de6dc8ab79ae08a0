import { depositError, depositStart, withdrawError, withdrawStart } from 'src/earn/slice'
import { onVisit } from 'src/navigator/visits'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeading } from 'typed-redux-saga'

export function* earnSaga() {
  const load = () => import('src/earn/submitSagas')
  yield* takeLeading(
    depositStart,
    asPayment(onVisit(safely(lazily(load, 'depositSubmitSaga', () => [depositError()]))))
  )
  yield* takeLeading(
    withdrawStart,
    asPayment(onVisit(safely(lazily(load, 'withdrawSubmitSaga', () => [withdrawError()]))))
  )
}
