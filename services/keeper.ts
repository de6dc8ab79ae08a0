import fs from 'node:fs'
import path from 'node:path'

/** A Map, a Set, a list or a record of JSON values, bigints, Maps and Sets. It is changed in place. */
export type Keep = <State extends object>(name: string, initial: State) => State

/** Lines that are only ever added to: for what is too long to be written whole each time. */
export interface Log {
  entries: unknown[]
  append: (entry: unknown) => void
}

function encode(value: unknown) {
  return JSON.stringify(value, (_, part) => {
    if (typeof part === 'bigint') return { $bigint: String(part) }
    if (isKind(part, 'Map')) return { $map: [...part] }
    return isKind(part, 'Set') ? { $set: [...part] } : part
  })
}

function decode(text: string) {
  return JSON.parse(text, (_, part) => {
    if (part?.$bigint) return BigInt(part.$bigint)
    if (part?.$map) return new Map(part.$map)
    return part?.$set ? new Set(part.$set) : part
  })
}

const isKind = (value: unknown, kind: string) =>
  Object.prototype.toString.call(value) === `[object ${kind}]`

function refill(state: object, content: object) {
  if (state instanceof Map) {
    state.clear()
    for (const [key, value] of content as typeof state) state.set(key, value)
  } else if (state instanceof Set) {
    state.clear()
    for (const value of content as typeof state) state.add(value)
  } else if (Array.isArray(state)) {
    state.length = 0
    for (const value of content as unknown[]) state.push(value)
  } else {
    for (const key of Object.keys(state)) Reflect.deleteProperty(state, key)
    Object.assign(state, content)
  }
}

/** The one state that a fresh start spares: browsers still hold these wallets, which need money again. */
export const KNOWN_WALLETS = 'wallets'

const read = (file: string) => (fs.existsSync(file) ? fs.readFileSync(file, 'utf8') : '')

function isRunning(pid: number) {
  try {
    return pid > 0 && process.kill(pid, 0)
  } catch {
    return false
  }
}

/**
 * Keeps what the local world knows in a folder; without one it only remembers how everything began.
 * A file is replaced whole or gets a whole line, so a kill at any moment leaves a world that starts.
 */
export class Keeper {
  private readonly states = new Map<string, { state: object; initial: string; saved: string }>()
  private timer?: NodeJS.Timeout

  constructor(
    private folder?: string,
    { fresh = false } = {}
  ) {
    if (!folder) return
    const lock = path.join(folder, 'pid')
    const owner = Number(read(lock))
    if (isRunning(owner)) {
      throw new Error(`The local services run already: process ${owner} holds ${lock}`)
    }
    fs.mkdirSync(folder, { recursive: true })
    if (fresh) this.removeFiles(`${KNOWN_WALLETS}.json`)
    fs.writeFileSync(lock, String(process.pid))
    // This saves what changes by itself; whatever a request changes is saved before its answer.
    this.timer = setInterval(() => this.save(), 500).unref()
  }

  readonly keep: Keep = (name, state) => {
    if (this.states.has(name)) {
      throw new Error(`"${name}" is kept twice`)
    }
    const initial = encode(state)
    const saved = this.folder && read(path.join(this.folder, `${name}.json`))
    if (saved) {
      // A record gets the fields that were added since.
      const isRecord = isKind(state, 'Object')
      refill(state, isRecord ? { ...state, ...decode(saved) } : decode(saved))
    }
    this.states.set(name, { state, initial, saved: saved || initial })
    return state
  }

  log(name: string): Log | undefined {
    if (!this.folder) return undefined
    const file = path.join(this.folder, `${name}.jsonl`)
    const text = read(file)
    const whole = text.slice(0, text.lastIndexOf('\n') + 1)
    if (whole !== text) fs.truncateSync(file, Buffer.byteLength(whole))
    return {
      entries: whole.split('\n').slice(0, -1).map(decode),
      append: (entry) => {
        if (!this.folder) return
        this.save()
        fs.appendFileSync(file, `${encode(entry)}\n`)
      },
    }
  }

  save() {
    if (!this.folder) return
    for (const [name, kept] of this.states) {
      const text = encode(kept.state)
      if (text !== kept.saved) {
        const file = path.join(this.folder, `${name}.json`)
        fs.writeFileSync(`${file}.new`, text)
        fs.renameSync(`${file}.new`, file)
        kept.saved = text
      }
    }
  }

  /** Everything as it began, and every log empty. */
  reset() {
    this.removeFiles()
    for (const kept of this.states.values()) {
      refill(kept.state, decode(kept.initial))
      kept.saved = kept.initial
    }
  }

  close() {
    clearInterval(this.timer)
    this.save()
    if (this.folder) fs.rmSync(path.join(this.folder, 'pid'), { force: true })
    this.folder = undefined
  }

  private removeFiles(spared?: string) {
    for (const file of this.folder ? fs.readdirSync(this.folder) : []) {
      if (/\.jsonl?$/.test(file) && file !== spared) fs.rmSync(path.join(this.folder!, file))
    }
  }
}
