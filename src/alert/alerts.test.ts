import { combineReducers, configureStore } from '@reduxjs/toolkit'
import {
  showError,
  showErrorInline,
  showErrorOrFallback,
  showMessage,
  showToast,
} from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { errorSelector } from 'src/alert/selectors'
import { hideAlert, reducer } from 'src/alert/slice'
import { initI18n } from 'src/i18n/translator'
import type { StoreState } from 'src/store/StoreState'

const mockTrack = jest.fn()
jest.mock('src/analytics/AppAnalytics', () => ({
  AppAnalytics: { track: (...event: unknown[]) => mockTrack(...event) },
}))

beforeAll(() => initI18n('en-US', false, ''))

function start() {
  const store = configureStore({
    reducer: combineReducers({ alert: reducer }),
    middleware: (defaults) => defaults({ serializableCheck: false }),
  })
  return { ...store, alert: () => store.getState().alert }
}

test('an alert goes with its own action, with a newer alert and when it is hidden', () => {
  const { dispatch, alert } = start()
  const open = { type: 'open' }

  dispatch(showToast('Slow', 'Open', open))
  dispatch({ type: 'open' })
  expect(alert()?.message).toBe('Slow')
  dispatch(open)
  expect(alert()).toBeNull()

  dispatch(showToast('Slow', 'Open', open))
  dispatch(showMessage('Paid'))
  expect(alert()).toMatchObject({ message: 'Paid', type: 'message', dismissAfter: 5000 })
  dispatch(open)
  expect(alert()?.message).toBe('Paid')
  dispatch(hideAlert())
  expect(alert()).toBeNull()
})

test('only null keeps an alert from hiding itself', () => {
  expect(showMessage('Paid', undefined).payload.dismissAfter).toBe(5000)
  expect(showMessage('Paid', null).payload.dismissAfter).toBeNull()
  expect(showError(ErrorMessages.INCORRECT_PIN, null).payload.dismissAfter).toBeNull()
  expect(showToast('Paid').payload.dismissAfter).toBeNull()
})

test('an error shows its text, filled in, and can be told by its key', () => {
  const { dispatch, getState, alert } = start()
  dispatch(
    showErrorInline(ErrorMessages.INVALID_WORDS_IN_BACKUP_PHRASE, { invalidWords: 'zebra2' })
  )
  expect(alert()?.message).toBe('Some words in the Recovery Phrase are not valid: zebra2')
  expect(errorSelector(getState() as StoreState)).toBe(ErrorMessages.INVALID_WORDS_IN_BACKUP_PHRASE)
})

test('users only read about errors that they know', () => {
  mockTrack.mockClear()
  const { INCORRECT_PIN, SEND_PAYMENT_FAILED } = ErrorMessages

  const known = showErrorOrFallback(new Error(INCORRECT_PIN), SEND_PAYMENT_FAILED)
  expect(known.payload.message).toBe('Incorrect PIN')
  const unknown = showErrorOrFallback(new Error('nonce too low'), SEND_PAYMENT_FAILED)
  expect(unknown.payload.message).toBe('Failure sending payment')
  expect(showErrorOrFallback(undefined, SEND_PAYMENT_FAILED)).toEqual(unknown)

  const fallback = [
    ['error_fallback', { error: SEND_PAYMENT_FAILED }],
    ['error_displayed', { error: SEND_PAYMENT_FAILED }],
  ]
  expect(mockTrack.mock.calls).toEqual([
    ['error_displayed', { error: INCORRECT_PIN }],
    ...fallback,
    ...fallback,
  ])
})
