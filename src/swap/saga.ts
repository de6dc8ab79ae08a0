import { onVisit } from 'src/navigator/visits'
import { swapCancel, swapError, swapStart } from 'src/swap/actions'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeEvery } from 'typed-redux-saga'

const swapSubmitSaga = lazily(
  () => import('src/swap/swapSubmitSaga'),
  'swapSubmitSaga',
  ({ payload }) => [swapError(payload.swapId)]
)

export function* swapSaga() {
  yield* takeEvery(
    swapStart,
    asPayment(onVisit(safely(swapSubmitSaga)), ({ payload }) => swapCancel(payload.swapId))
  )
}
