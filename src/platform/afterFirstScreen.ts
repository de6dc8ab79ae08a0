import { splashScreen } from 'src/platform/splashScreen'
import { pause, waitAtMost } from 'src/utils/waiting'

// In ms. The first screen's own pictures and fonts come first; a start that fails before any screen must
// be reported, too.
const REST = 1000
const LONGEST_WAIT = 5000

/** What the first screen doesn't need, such as most vendors' clients, loads after this. */
export const afterFirstScreen = (): Promise<void> =>
  waitAtMost(
    LONGEST_WAIT,
    splashScreen.hidden.then(() => pause(REST))
  )

/** What renews the first screen's stored content starts after this, so that it doesn't hold that screen up. */
export const untilFirstScreen = (): Promise<void> => waitAtMost(LONGEST_WAIT, splashScreen.hidden)
