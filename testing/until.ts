import { setTimeout as pause } from 'node:timers/promises' // the real one, also for a test that has stopped its clock
import { PATIENCE, startIdleClock } from 'testing/patience'

type Truthy<T> = Exclude<T, false | 0 | '' | null | undefined>

/** Asks again and again, and gives the first answer that is something. */
export async function until<T>(read: () => T | Promise<T>): Promise<Truthy<T>> {
  const failure = new Error(`Still waiting for ${read}`) // made here, it points at the caller
  const idleTime = startIdleClock()
  while (true) {
    const value = await read()
    if (value) return value as Truthy<T>
    if (idleTime() > PATIENCE) throw failure
    await pause(10)
  }
}
