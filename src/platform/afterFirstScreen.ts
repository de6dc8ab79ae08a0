import { splashScreen } from 'src/platform/splashScreen'

// In ms. The first screen's own pictures and fonts come first; a start that fails before any screen must
// be reported, too.
const REST = 1000
const LONGEST_WAIT = 5000

const pause = (duration: number) => new Promise<void>((resolve) => setTimeout(resolve, duration))

/** What the first screen doesn't need, such as most vendors' clients, loads after this. */
export const afterFirstScreen = (): Promise<void> =>
  Promise.race([splashScreen.hidden.then(() => pause(REST)), pause(LONGEST_WAIT)])

/** What renews the first screen's stored content starts after this, so that it doesn't hold that screen up. */
export const untilFirstScreen = (): Promise<void> =>
  Promise.race([splashScreen.hidden, pause(LONGEST_WAIT)])
