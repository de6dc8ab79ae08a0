/*
 * Checks the app reducer through its public actions: what is left of a stored state after a
 * restart, how system states map to app states, and how waiting links are removed. Each case
 * starts from the same initial state, which the reducer never alters in place.
 */
import { Platform } from 'react-native'
import * as actions from 'src/app/actions'
import { reducer } from 'src/app/slice'
import { AppState } from 'src/app/types'
import { UNIVERSAL_LINK_ORIGIN } from 'src/config'
import { rehydrate } from 'src/store/rehydrate'

const initial = reducer(undefined, { type: 'start' })
/**
 * The trip through JSON imitates storage. It drops keys whose value is undefined, so an unset PIN
 * setting falls back to the initial false, and the app starts unlocked.
 */
const load = (stored = {}) =>
  reducer({ ...initial, ...JSON.parse(JSON.stringify(stored)) }, rehydrate())

test.each([
  [true, false, true],
  [false, true, false],
  [undefined, true, false],
])(
  'with the PIN setting %s and stored as locked %s the app starts locked: %s',
  (requirePinOnAppOpen, locked, expected) => {
    expect(load({ requirePinOnAppOpen, locked }).locked).toBe(expected)
  }
)

test('only links that a new user may need after days outlive a restart', () => {
  // The first link has neither lasting prefix. The last one begins with the right origin, but goes
  // on with more of a host name where "/share" has to follow.
  const links = [
    'zentavo://wallet/pay?address=0x1',
    'zentavo://wallet/jumpstart/key/celo',
    `${UNIVERSAL_LINK_ORIGIN}/share/0x2`,
    `${UNIVERSAL_LINK_ORIGIN}.evil/share/0x2`,
  ].map((url) => ({ url, isSecureOrigin: false }))
  expect(load({ pendingDeepLinks: links }).pendingDeepLinks).toEqual([links[1], links[2]])
})

test.each([
  ['ios', 'background', AppState.Background, false],
  ['android', 'background', AppState.Background, true],
  ['web', 'background', AppState.Background, true],
  ['ios', 'inactive', AppState.Inactive, true],
  ['ios', 'active', AppState.Active, false],
  ['ios', 'unknown', AppState.Active, false],
] as const)(
  'on %s "%s" makes the app %s and notes the time: %s',
  (os, state, appState, notesTime) => {
    jest.replaceProperty(Platform, 'OS', os as typeof Platform.OS)
    const next = reducer(initial, actions.setAppState(state))
    expect(next.appState).toBe(appState)
    // The initial time is 0, so any positive value shows that this action wrote it.
    expect(next.lastTimeBackgrounded > 0).toBe(notesTime)
    jest.restoreAllMocks()
  }
)

test('opening a link removes all its copies and keeps the order of the others', () => {
  const urls = ['a', 'b', 'a', 'c']
  const deferred = urls.reduce(
    (state, url) => reducer(state, actions.deepLinkDeferred(url, false)),
    initial
  )
  const { pendingDeepLinks } = reducer(deferred, actions.openDeepLink('a'))
  expect(pendingDeepLinks.map(({ url }) => url)).toEqual(['b', 'c'])
})
