import { caughtUp } from './eventLoop'
import { commands, setup } from './link'

/** The app gathers changes of its state for less than this before it writes them. */
const GATHERS_MS = 150
const storage = setup.storage ?? {}

/** A record that lasts over a restart, and that a test can fill by `phone.start({ storage })`. */
export function kept<Value>(name: string) {
  storage[name] ??= {}
  return storage[name] as Record<string, Value>
}

commands.storage = async () => {
  // Changes that come during a write wait for the next.
  await caughtUp(GATHERS_MS)
  await caughtUp(GATHERS_MS)
  return storage
}
