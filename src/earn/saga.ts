import {
  depositCancel,
  depositError,
  depositStart,
  withdrawCancel,
  withdrawError,
  withdrawStart,
} from 'src/earn/slice'
import { onVisit } from 'src/navigator/visits'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeEvery } from 'typed-redux-saga'

export function* earnSaga() {
  const load = () => import('src/earn/submitSagas')
  const deposit = lazily(load, 'depositSubmitSaga', () => [depositError()])
  const withdraw = lazily(load, 'withdrawSubmitSaga', () => [withdrawError()])
  yield* takeEvery(
    depositStart,
    asPayment(onVisit(safely(deposit)), () => depositCancel())
  )
  yield* takeEvery(
    withdrawStart,
    asPayment(onVisit(safely(withdraw)), () => withdrawCancel())
  )
}
