import { openScreens } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'

/** Whatever opened over the pad would get the finger that types, and keep the one who asked for the PIN waiting. */
export function isPinBeingTyped() {
  const screen = openScreens().findLast(({ isSheet }) => !isSheet)?.name
  return screen === Screens.PincodeEnter || screen === Screens.PincodeSet
}
