/*
 * Runs `handleWalletConnectDeepLink` without a store, on a channel of its own with a fixed state,
 * and checks which sheets open and whether the client is started. Fake timers move the clock to
 * just before and just past the spinner's limit.
 */
import { runSaga, stdChannel } from 'redux-saga'
import { isBottomSheetVisible, navigate, openScreens } from 'src/navigator/NavigationService'
import { initialiseClient, sessionPayload } from 'src/walletConnect/actions'
import { handleWalletConnectDeepLink } from 'src/walletConnect/pairingSaga'
import { WalletConnectRequestType } from 'src/walletConnect/types'
import { stateWith } from 'testing/store'

jest.mock('src/navigator/NavigationService', () => ({
  navigate: jest.fn(),
  isBottomSheetVisible: jest.fn(),
  openScreens: jest.fn(() => []),
}))
beforeAll(() => jest.useFakeTimers())

const { Loading, TimeOut } = WalletConnectRequestType
/**
 * The `uri` parameter decodes to `wc:topic@2?symKey=ab`, a link with a key.
 */
const link = 'zentavo://wallet/wc?uri=wc%3Atopic%402%3FsymKey%3Dab'

// A pending action or an open PIN screen holds back the sheets, but not the pairing. A link that
// can't pair still shows the spinner, which then runs out.
test.each([
  { link, pairs: true, sheets: [Loading, TimeOut] },
  { link, pairs: true, isAsked: true, sheets: [Loading] },
  { link, pairs: true, isClosed: true, sheets: [Loading] },
  { link, pairs: true, pendingActions: [{} as never], sheets: [] },
  { link, pairs: true, onTop: 'PincodeEnter', sheets: [] },
  { link, pairs: false, isOn: false, sheets: [Loading, TimeOut] },
  { link: 'wc:topic@2', pairs: false, sheets: [Loading, TimeOut] },
  { link: 'wc:topic@1?symKey=ab', pairs: false, sheets: [Loading, TimeOut] },
])(
  '%j',
  async ({ link, pairs, sheets, isAsked, isClosed, onTop, isOn = true, pendingActions = [] }) => {
    jest.mocked(navigate).mockClear()
    // Once only, so that the PIN screen isn't still open for the next row.
    if (onTop)
      jest.mocked(openScreens).mockReturnValueOnce([{ name: onTop, isSheet: false } as never])
    jest.mocked(isBottomSheetVisible).mockResolvedValue(!isClosed)
    const state = stateWith({
      app: { walletConnectV2Enabled: isOn },
      walletConnect: { pendingActions },
    })
    const [channel, dispatch] = [stdChannel(), jest.fn()]
    runSaga({ channel, dispatch, getState: () => state }, handleWalletConnectDeepLink, link)
    // Stops 1 ms short of the 45 seconds, so a dapp's request can still arrive in time.
    await jest.advanceTimersByTimeAsync(44_999)
    if (isAsked) channel.put(sessionPayload({} as never))
    await jest.advanceTimersByTimeAsync(1)

    // The saga goes no further than this action: `dispatch` is a mock, so `clientInitialised`
    // never comes and `initialisePairing` isn't put.
    expect(dispatch.mock.calls).toEqual(pairs ? [[initialiseClient()]] : [])
    // Matches loosely, since the loading sheet is also given an `origin`.
    expect(jest.mocked(navigate).mock.calls).toMatchObject(
      sheets.map((type) => ['WalletConnectRequest', { type }])
    )
  }
)

// The first spinner would run out at 45 s, the second, started at 30 s, at 75 s. At 74.999 s there
// are still only the two loading sheets, so the first has ended silently; 1 ms later the second
// shows the timeout.
test("a spinner's time doesn't run out on the next one", async () => {
  jest.mocked(navigate).mockClear()
  jest.mocked(isBottomSheetVisible).mockResolvedValue(true)
  const follow = () =>
    runSaga(
      { channel: stdChannel(), dispatch: jest.fn(), getState: () => stateWith({}) },
      handleWalletConnectDeepLink,
      link
    )
  follow()
  await jest.advanceTimersByTimeAsync(30_000)
  follow()
  await jest.advanceTimersByTimeAsync(44_999)
  expect(jest.mocked(navigate)).toHaveBeenCalledTimes(2)
  await jest.advanceTimersByTimeAsync(1)
  expect(jest.mocked(navigate)).toHaveBeenLastCalledWith('WalletConnectRequest', { type: TimeOut })
})
