import type { Action } from '@reduxjs/toolkit'
import { eventChannel } from 'redux-saga'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { setLanguage } from 'src/i18n/slice'
import { onVisit } from 'src/navigator/visits'
import { keepCurrent } from 'src/networkInfo/keepAsking'
import { experiments } from 'src/platform/experiments'
import { gatesOpenedLate, refreshPositions } from 'src/positions/actions'
import {
  positionsStatusSelector,
  showPositionsSelector,
  triggeredShortcutsStatusSelector,
} from 'src/positions/selectors'
import {
  denyExecuteShortcut,
  executeShortcut,
  executeShortcutFailure,
  fetchPositionsFailure,
  fetchPositionsSuccess,
  fetchShortcutsFailure,
  fetchShortcutsSuccess,
  previewModeDisabled,
  previewModeEnabled,
  triggerShortcut,
  triggerShortcutFailure,
} from 'src/positions/slice'
import { fetchTokenBalances } from 'src/tokens/slice'
import { asPayment } from 'src/transactions/sending/onePayment'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeadingOfEach } from 'src/utils/takeLeadingOfEach'
import { takeLeadingThenLast } from 'src/utils/takeLeadingThenLast'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, race, select, spawn, take, takeEvery, takeLeading } from 'typed-redux-saga'

export function* watchFetchBalances() {
  const load = () => import('src/positions/fetchSagas')
  const occasions = [fetchTokenBalances, previewModeEnabled, previewModeDisabled, gatesOpenedLate]
  const fetch = safely(lazily(load, 'fetchPositionsSaga'))
  yield* takeLeadingThenLast([refreshPositions, setLanguage, ...occasions], function* () {
    // A first start chooses the language, too, and is faster without this code.
    if (yield* select(walletAddressSelector)) yield* call(fetch)
  })
  yield* takeLeading([refreshPositions, ...occasions], safely(lazily(load, 'fetchShortcutsSaga')))
  yield* keepCurrent(refreshPositions, {
    succeeded: fetchPositionsSuccess,
    failed: fetchPositionsFailure,
  })
  yield* keepCurrent(refreshPositions, {
    succeeded: fetchShortcutsSuccess,
    failed: fetchShortcutsFailure,
  })
}

/** A first start waits only a moment for the gates; on a slow connection it goes on without positions. */
function* watchLateGates() {
  const answers = eventChannel<true>((emit) => experiments.subscribe(() => emit(true)))
  yield* takeEvery(answers, function* () {
    const isUnfetched =
      showPositionsSelector() && (yield* select(positionsStatusSelector)) === 'idle'
    if (isUnfetched && (yield* select(walletAddressSelector))) yield* put(gatesOpenedLate())
  })
}

export function* watchShortcuts() {
  const load = () => import('src/positions/shortcutSagas')
  const trigger = lazily(load, 'triggerShortcutSaga', ({ payload }) => [
    triggerShortcutFailure(payload.id),
  ])
  const execute = lazily(load, 'executeShortcutSaga', ({ payload }) => [
    executeShortcutFailure(payload.id),
    showError(ErrorMessages.SHORTCUT_CLAIM_REWARD_FAILED),
  ])
  // Transactions that arrive after the user has closed the sheet would wait for an answer for good.
  function* triggerUntilDenied(action: ReturnType<typeof triggerShortcut>) {
    const isDenial = (other: Action) =>
      denyExecuteShortcut.match(other) && other.payload === action.payload.id
    yield* race([call(trigger, action), take(isDenial)])
  }
  yield* takeEvery(triggerShortcut, safely(triggerUntilDenied))
  yield* takeLeadingOfEach(
    executeShortcut,
    ({ payload }) => payload.id,
    asPayment(onVisit(safely(execute)), ({ payload }) => executeShortcutFailure(payload.id))
  )

  // Claims that an earlier run has sent are followed on; no others outlast a restart.
  for (const id of Object.keys(yield* select(triggeredShortcutsStatusSelector))) {
    yield* spawn(safely(lazily(load, 'followClaim')), id)
  }
}

export function* positionsSaga() {
  yield* spawn(watchFetchBalances)
  yield* spawn(watchLateGates)
  yield* spawn(watchShortcuts)
}
