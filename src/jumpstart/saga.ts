import type { Action } from '@reduxjs/toolkit'
import { buffers } from 'redux-saga'
import { linkMayOpenSelector } from 'src/deepLinks/selectors'
import { claimLinkKept, claimWaitingLinks } from 'src/deepLinks/waitingClaims'
import { visitHome } from 'src/home/actions'
import {
  depositTransactionCancelled,
  depositTransactionFailed,
  depositTransactionStarted,
  jumpstartReclaimErrorDismissed,
  jumpstartReclaimFailed,
  jumpstartReclaimStarted,
} from 'src/jumpstart/slice'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { actionChannel, call, select, spawn, take, takeEvery } from 'typed-redux-saga'

const loadTransactions = () => import('src/jumpstart/transactionsSaga')

function* watchJumpstartTransaction() {
  const deposit = lazily(loadTransactions, 'sendJumpstartTransactions', ({ payload }) => [
    depositTransactionFailed({ beneficiaryAddress: payload.beneficiaryAddress }),
  ])
  const reclaim = lazily(loadTransactions, 'jumpstartReclaim', ({ payload }) => [
    jumpstartReclaimFailed({ depositTxHash: payload.depositTxHash }),
  ])
  yield* takeEvery(
    depositTransactionStarted,
    asPayment(safely(deposit), ({ payload: { beneficiaryAddress } }) =>
      depositTransactionCancelled({ beneficiaryAddress })
    )
  )
  yield* takeEvery(
    jumpstartReclaimStarted,
    asPayment(safely(reclaim), () => jumpstartReclaimErrorDismissed())
  )
}

/** Claims all links in turn: those of an earlier run, those that came during the onboarding, and new ones. */
function* watchClaimLinks() {
  const claim = lazily(() => import('src/jumpstart/claim/claimSaga'), 'claimLink')
  const occasions = yield* actionChannel([visitHome, claimLinkKept], buffers.sliding<Action>(1))
  while (true) {
    if (yield* select(linkMayOpenSelector)) yield* call(safely(claimWaitingLinks), claim)
    yield* take(occasions)
  }
}

export function* jumpstartSaga() {
  yield* spawn(watchJumpstartTransaction)
  yield* spawn(watchClaimLinks)
}
