import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { onVisit } from 'src/navigator/visits'
import { sendPayment, sendPaymentFailure } from 'src/send/actions'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeadingOfEach } from 'src/utils/takeLeadingOfEach'
import { spawn } from 'typed-redux-saga'

function* watchSendPayment() {
  const send = lazily(
    () => import('src/send/sendPaymentSaga'),
    'sendPaymentSaga',
    ({ payload }) => [
      showError(ErrorMessages.SEND_PAYMENT_FAILED),
      sendPaymentFailure({ confirmation: payload.confirmation }),
    ]
  )
  yield* takeLeadingOfEach(
    sendPayment,
    ({ payload }) => payload.confirmation,
    asPayment(onVisit(safely(send)), ({ payload: { confirmation } }) =>
      sendPaymentFailure({ confirmation })
    )
  )
}

export function* sendSaga() {
  yield* spawn(watchSendPayment)
}
