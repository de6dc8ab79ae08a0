/*
 * Runs the logging saga on a store with the real root reducer and compares what reaches
 * console.debug. A start function builds a new store for each check, turns developer mode on
 * before or after the saga starts, and returns the store's dispatch. The spy collects the lines in
 * one array that all tests share, so every start empties it before the action under test goes out.
 */
import { configureStore } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { devModeTriggerClicked, saveName, setPhoneNumber } from 'src/account/actions'
import { showMessage } from 'src/alert/actions'
import {
  deepLinkDeferred,
  openDeepLink,
  openUrl,
  phoneNumberRevoked,
  phoneNumberVerificationCompleted,
} from 'src/app/actions'
import { importBackupPhrase } from 'src/import/actions'
import { rootReducer } from 'src/root/rootReducer'
import { loggerSaga } from 'src/store/loggerSaga'
import 'testing/store'

const written: string[] = []
beforeEach(() => {
  jest.spyOn(console, 'debug').mockImplementation((...values) => {
    written.push(values.join(' '))
  })
})

function start({ isDeveloper }: { isDeveloper: boolean }) {
  const sagaMiddleware = createSagaMiddleware()
  const { dispatch } = configureStore({
    reducer: rootReducer,
    middleware: (getDefault) => getDefault().concat(sagaMiddleware),
  })
  const clickFiveTimes = () => {
    for (let i = 0; i < 5; i++) dispatch(devModeTriggerClicked())
  }
  // The clicks have to come before the saga runs, because it selects developer mode once, at its
  // start.
  if (isDeveloper) clickFiveTimes()
  sagaMiddleware.run(loggerSaga)
  if (!isDeveloper) clickFiveTimes() // too late for this start
  // Nothing else empties the array between tests, and one test starts twice, so lines from an
  // earlier start would otherwise count as this one's.
  written.length = 0
  return dispatch
}

test.each([
  importBackupPhrase('SECRET', false),
  openDeepLink('SECRET'),
  deepLinkDeferred('SECRET', false),
  openUrl('SECRET'),
  phoneNumberVerificationCompleted('SECRET', '+1'),
  phoneNumberRevoked('SECRET'),
  showMessage('SECRET'),
  setPhoneNumber('SECRET', '+1'),
  // Known by their type alone
  { type: 'IDENTITY/WHATEVER', phoneNumber: 'SECRET' },
  { type: 'SEND/BARCODE_DETECTED', qrCode: { data: 'SECRET' } },
  { type: 'SEND/BARCODE_DETECTED_SECURE_SEND', qrCode: { data: 'SECRET' } },
  { type: 'WALLETCONNECT/INITIALISE_PAIRING', uri: 'SECRET' },
  { type: 'fiatConnect/fetchFiatConnectProvidersCompleted', payload: [{ apiKey: 'SECRET' }] },
  { type: 'fiatConnect/submitFiatAccount', payload: { fiatAccountData: 'SECRET' } },
  { type: 'keylessBackup/auth0SignInCompleted', payload: { idToken: 'SECRET' } },
  { type: 'keylessBackup/appKeyshareIssued', payload: { keyshare: 'SECRET' } },
  { type: 'keylessBackup/torusKeyshareIssued', payload: { keyshare: 'SECRET' } },
])('developer mode logs $type without what it carries', (action) => {
  // The whole output must be this one line, so a second line that carried the payload would fail
  // too.
  start({ isDeveloper: true })(action)
  expect(written).toEqual([`store/loggerSaga ${action.type} (payload not logged)`])
})

test('developer mode logs other actions whole, from the next start on', () => {
  start({ isDeveloper: true })(saveName('Ana'))
  expect(written).toEqual([
    'store/loggerSaga {"type":"ACCOUNT/SAVE_NAME","payload":{"name":"Ana"}}',
  ])
  start({ isDeveloper: false })(saveName('Ana'))
  // The mode is on by now, but the saga found it off, took up no actions and ended.
  expect(written).toEqual([])
})
