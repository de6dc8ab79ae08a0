import type { Action } from '@reduxjs/toolkit'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { refreshPositions } from 'src/positions/actions'
import {
  denyExecuteShortcut,
  executeShortcut,
  executeShortcutFailure,
  previewModeDisabled,
  previewModeEnabled,
  triggerShortcut,
  triggerShortcutFailure,
} from 'src/positions/slice'
import { fetchTokenBalances } from 'src/tokens/slice'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { call, race, spawn, take, takeEvery, takeLeading } from 'typed-redux-saga'

export function* watchFetchBalances() {
  const load = () => import('src/positions/fetchSagas')
  const occasions = [fetchTokenBalances, previewModeEnabled, previewModeDisabled]
  yield* takeLeading([refreshPositions, ...occasions], safely(lazily(load, 'fetchPositionsSaga')))
  yield* takeLeading(occasions, safely(lazily(load, 'fetchShortcutsSaga')))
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
  yield* takeEvery(executeShortcut, safely(execute))
}

export function* positionsSaga() {
  yield* spawn(watchFetchBalances)
  yield* spawn(watchShortcuts)
}
