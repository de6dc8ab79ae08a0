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
  const deposit = lazily(load, 'depositSubmitSaga', ({ meta }) => [depositError(meta.id)])
  const withdraw = lazily(load, 'withdrawSubmitSaga', ({ meta }) => [withdrawError(meta.id)])
  yield* takeEvery(
    depositStart,
    asPayment(onVisit(safely(deposit)), ({ meta }) => depositCancel(meta.id))
  )
  yield* takeEvery(
    withdrawStart,
    asPayment(onVisit(safely(withdraw)), ({ meta }) => withdrawCancel(meta.id))
  )
}
