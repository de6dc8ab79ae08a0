import { cachesDirectory, legacyLogDirectory } from 'src/platform/directories'
import { files } from 'src/platform/files'
import { redactUrl } from 'src/utils/redactUrl'

export const folder = `${cachesDirectory}/logs`
/** One file for everything, as earlier versions kept it; it is only ever deleted. */
export const legacyFile = `${legacyLogDirectory}/combined-logs.txt`

/** In bytes. A file that would grow beyond it loses its older half. */
export const LARGEST_LOG = 2_000_000

const months = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ')

/** One file a month, such as "2026-Dec.txt". */
export const fileNameOf = (date: Date) => `${date.getFullYear()}-${months[date.getMonth()]}.txt`

export const list = () => files.list(folder)
export const remove = (name: string) => files.remove(`${folder}/${name}`)
/** Android refuses even a look into a folder that was never made; the monthly files must go all the same. */
export const removeLegacyFile = () => files.remove(legacyFile).catch(() => {})

const levelWords = { debug: 'DEBUG', info: 'INFO ', log: 'DEBUG', warn: 'WARN ', error: 'ERROR' }
type Level = keyof typeof levelWords

/**
 * Copies every console line to the file. The caller never waits: lines that arrive while the file is
 * being written are written together afterwards, in their order.
 */
export function recordConsole(path: string): void {
  const originalError = console.error
  let waiting = ''
  let writing = false
  let size: number | undefined

  async function add(lines: string) {
    size ??= (await list()).find(({ name }) => path.endsWith(`/${name}`))?.size ?? 0
    if (size + lines.length <= LARGEST_LOG) {
      await files.append(path, lines)
      size += lines.length
      return
    }
    // A file of an earlier version may be too large to be read.
    const earlier = size > 2 * LARGEST_LOG ? null : await files.read(path)
    const text = `${earlier ?? ''}${lines}`.slice(-LARGEST_LOG / 2)
    await files.write(path, text.slice(text.indexOf('\n') + 1))
    size = text.length
  }

  async function write() {
    writing = true
    while (waiting) {
      const lines = waiting
      waiting = ''
      try {
        await add(lines)
      } catch (error) {
        originalError(`Failed to write to ${path}`, error)
      }
    }
    writing = false
  }

  for (const level of Object.keys(levelWords) as Level[]) {
    // biome-ignore lint/suspicious/noConsole: this is what records the console
    const original = console[level]
    console[level] = (...values: unknown[]) => {
      const text = redactUrl(values.map(textOf).join(' '))
      waiting += `${levelWords[level]} [${new Date().toISOString()}] ${text}\n`
      if (!writing) void write()
      original(...values)
    }
  }
}

function textOf(value: unknown): string {
  if (typeof value === 'string') return value
  if (value instanceof Error) return value.stack ?? `${value}`
  try {
    return JSON.stringify(value) ?? `${value}`
  } catch {
    return `${value}`
  }
}
