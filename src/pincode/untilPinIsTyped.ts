import { openScreens, whenNavigatorIsReady } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { call, delay } from 'typed-redux-saga'

/** In ms. */
const CHECK_INTERVAL = 300

/** Whatever opened over the pad would get the finger that types, and keep the one who asked for the PIN waiting. */
export function isPinScreenOpen() {
  const screen = openScreens().findLast(({ isSheet }) => !isSheet)?.name
  return screen === Screens.PincodeEnter || screen === Screens.PincodeSet
}

/**
 * What comes from outside waits for this just before it opens. Whoever waits first and then makes the screen ready
 * would open it over a pad that has come meanwhile.
 */
export function* untilPinIsTyped() {
  while (true) {
    yield* call(whenNavigatorIsReady)
    if (!isPinScreenOpen()) return
    yield* delay(CHECK_INTERVAL)
  }
}
