import { buildSetting } from 'src/buildSettings'
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import { currentIdToken } from 'src/platform/firebaseSession'
import { growingPause } from 'src/utils/waiting'

// Speaks the database's HTTP interface. Each followed node holds a connection, of which a browser
// allows six to a host: so the database must have a host name of its own.

const address = buildSetting('FIREBASE_DATABASE_URL')

async function ask(path: string, options: RequestInit) {
  const token = currentIdToken()
  const response = await fetch(`${address}/${path}.json${token ? `?auth=${token}` : ''}`, options)
  if (!response.ok) {
    throw new Error(`The database answered ${response.status} for ${path}`)
  }
  return response
}

const read = async (path: string, signal: AbortSignal): Promise<unknown> =>
  (await ask(path, { signal })).json()

/** Passes on a node's values for as long as one connection lasts. */
async function listen(path: string, signal: AbortSignal, onChange: (value: unknown) => void) {
  const { body } = await ask(path, { signal, headers: { Accept: 'text/event-stream' } })
  const reader = body!.getReader()
  const decoder = new TextDecoder()
  let unread = ''
  try {
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      const events = (unread + decoder.decode(part.value, { stream: true })).split('\n\n')
      unread = events.pop()!
      for (const event of events) {
        const [, name, data = 'null'] = /^event: (.*)\ndata: (.*)$/.exec(event) ?? []
        if (name === 'cancel' || name === 'auth_revoked') {
          throw new Error(`The database no longer lets us read ${path}`)
        }
        if (name === 'put' || name === 'patch') {
          const change = JSON.parse(data)
          // Of a change further down, the event holds only that part.
          onChange(name === 'put' && change.path === '/' ? change.data : await read(path, signal))
        }
      }
    }
  } finally {
    reader.cancel().catch(() => {})
  }
}

export const realtimeDatabase: typeof import('./realtimeDatabase').realtimeDatabase = {
  address: () => address,

  read,

  follow(path, onChange, onError) {
    const controller = new AbortController()
    const { signal } = controller
    const pause = growingPause(1000, 30_000)
    let timer: ReturnType<typeof setTimeout> | undefined
    const connect = async () => {
      await listen(path, signal, (value) => {
        pause.failures = 0
        onChange(value)
      }).catch((error) => {
        // The error is told once for each break of the connection, not for every try.
        if (!signal.aborted && pause.failures === 0) onError(error)
      })
      if (signal.aborted) return
      timer = setTimeout(connect, pause.next())
    }
    connect()
    return () => {
      controller.abort()
      clearTimeout(timer)
    }
  },

  // In two steps: the app writes only its own user's node, and runs in one tab at a time.
  async update(path, change) {
    const signal = AbortSignal.timeout(FETCH_TIMEOUT_DURATION)
    const value = change(await read(path, signal))
    if (value !== undefined) {
      await ask(path, { method: 'PUT', body: JSON.stringify(value), signal })
    }
  },
}
