import { openScreens } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { delay } from 'typed-redux-saga'

/** In ms. */
const CHECK_INTERVAL = 300

/** Whatever opened over the pad would get the finger that types, and keep the one who asked for the PIN waiting. */
export function isPinBeingTyped() {
  const screen = openScreens().findLast(({ isSheet }) => !isSheet)?.name
  return screen === Screens.PincodeEnter || screen === Screens.PincodeSet
}

export function* untilPinIsTyped() {
  while (isPinBeingTyped()) yield* delay(CHECK_INTERVAL)
}
