// The real ones, also for a test that has stopped its clock.
import { performance } from 'node:perf_hooks'
import { setTimeout as pause } from 'node:timers/promises'

type Truthy<T> = Exclude<T, false | 0 | '' | null | undefined>

/**
 * Asks again and again, and gives the first answer that is something. The limit is generous because a
 * busy machine is slow; it is there to say what never came.
 */
export async function until<T>(read: () => T | Promise<T>, limit = 60_000): Promise<Truthy<T>> {
  const failure = new Error(`Still waiting for ${read}`) // made here, it points at the caller
  const end = performance.now() + limit
  while (true) {
    const value = await read()
    if (value) return value as Truthy<T>
    if (performance.now() > end) throw failure
    await pause(10)
  }
}
