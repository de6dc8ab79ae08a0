import { startStopwatch } from 'src/utils/stopwatch'

/** Secrets that spare the user a prompt. They live in memory only, each for five minutes. */
const LIFETIME_MS = 300_000

export const DEFAULT_CACHE_ACCOUNT = 'default'

class ExpiringSecrets {
  private readonly entries = new Map<string, { secret: string | null; age: () => number }>()

  get = (key: string): string | null => {
    const entry = this.entries.get(key)
    if (entry?.secret && entry.age() < LIFETIME_MS) {
      return entry.secret
    }
    this.entries.delete(key)
    return null
  }

  set = (key: string, secret: string | null) => {
    this.entries.set(key, { secret, age: startStopwatch() })
  }

  clear = () => this.entries.clear()
}

const pins = new ExpiringSecrets()
const peppers = new ExpiringSecrets()
const passwordHashes = new ExpiringSecrets()
const passwords = new ExpiringSecrets()

// The PIN and the pepper are kept under DEFAULT_CACHE_ACCOUNT, the others by account.
export const { get: getCachedPin, set: setCachedPin } = pins
export const { get: getCachedPepper, set: setCachedPepper } = peppers
export const { get: getCachedPasswordHash, set: setCachedPasswordHash } = passwordHashes
export const { get: getCachedPassword, set: setCachedPassword } = passwords

export function clearPasswordCaches() {
  for (const secrets of [pins, peppers, passwordHashes, passwords]) {
    secrets.clear()
  }
}
