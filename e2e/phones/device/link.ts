// The line between the phone and its test.
import process from 'node:process'
import type { Yoga } from 'yoga-layout/load'
import type { Command, Message, Setup } from '../types'

/** Handed in by engine.cjs: what Node has as a global only, and a module that `require` can't load. */
declare const host: {
  setup: string
  fetch: typeof fetch
  AbortController: typeof AbortController
  yoga: Yoga
}

export const node = host
export const setup: Setup = JSON.parse(host.setup)
export const isAndroid = setup.platform === 'android'

export const tell = (message: Message) => void process.send!(message)
/** Fails the test: a phone would crash on this, or refuse it. */
export const fault = (text: string) => tell({ type: 'fault', text })
/** Adds to the test's `phone.calls`. */
export const note = (name: string, ...args: unknown[]) => tell({ type: 'call', name, args })

/** What a test can ask for by `phone.command(name, ...args)`. */
export const commands: Record<string, (...args: never[]) => unknown> = {}

const describe = (error: unknown) => String((error as Error)?.stack ?? error)

process.on('message', async ({ id, name, args }: Command) => {
  try {
    // By way of text the arguments become objects of this context.
    const result = await commands[name]!(...(JSON.parse(JSON.stringify(args)) as never[]))
    tell({ type: 'answer', id, result })
  } catch (error) {
    tell({ type: 'answer', id, error: describe(error) })
  }
})
process.on('uncaughtException', (error) => fault(`Uncaught: ${describe(error)}`))
process.on('unhandledRejection', (error) => fault(`Unhandled rejection: ${describe(error)}`))
