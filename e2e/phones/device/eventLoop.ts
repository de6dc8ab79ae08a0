import * as timers from 'node:timers'

const startedAt = Date.now()
export const now = () => Date.now() - startedAt

type Run = (...args: unknown[]) => void

/** How to call off each task and timer, by the number that the app knows it by. */
const cancels = new Map<number, () => void>()
/** The tasks that wait for nothing but their turn. */
const due = new Set<number>()
let lastId = 0

export function cancel(id: number) {
  cancels.get(id)?.()
  cancels.delete(id)
  due.delete(id)
}

/** Runs it in a task of its own, after a time in ms. */
export function later(run: Run, delay = 0, ...args: unknown[]): number {
  const id = ++lastId
  const fire = () => {
    cancel(id)
    run(...args)
  }
  if (delay > 0) {
    const timer = timers.setTimeout(fire, delay)
    cancels.set(id, () => timers.clearTimeout(timer))
  } else {
    const task = timers.setImmediate(fire)
    cancels.set(id, () => timers.clearImmediate(task))
    due.add(id)
  }
  return id
}

export function repeat(run: Run, delay = 0, ...args: unknown[]): number {
  const timer = timers.setInterval(run, delay, ...args)
  cancels.set(++lastId, () => timers.clearInterval(timer))
  return lastId
}

export const nextFrame = (run: (time: number) => void) => later(() => run(now()), 16)

/** Settles when the timers up to this length have fired, and all that follows at once has run. */
export async function caughtUp(delay = 0) {
  await new Promise((resolve) => later(resolve, delay))
  // An app that never rests is drawn over and over, which is told as a fault.
  for (let turn = 0; due.size > 0 && turn < 1000; turn++) {
    await new Promise((resolve) => later(resolve))
  }
}
