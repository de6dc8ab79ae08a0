import type { ServerResponse } from 'node:http'
import data from '../data/firebase.json'
import { Reply } from '../http'
import type { Service } from '../service'

type Tree = { [key: string]: unknown }

const valueAt = (tree: unknown, path: string[]): unknown =>
  path.reduce((node, key) => (node as Tree | null)?.[key] ?? null, tree)

function withValueAt(tree: unknown, [key, ...rest]: string[], value: unknown): unknown {
  return key === undefined
    ? value
    : { ...(tree as Tree), [key]: withValueAt((tree as Tree | null)?.[key], rest, value) }
}

/**
 * Remote configuration (data/firebase.json; tests change it at /test/remoteConfig) and the realtime
 * database over its REST interface: a reader that accepts an event stream is told of every change.
 */
export function firebaseService(): Service {
  let remoteConfig: Record<string, string> = data.remoteConfig
  let database: unknown = data.database
  let version = 1
  const followers = new Set<{ path: string[]; origin: string; response: ServerResponse }>()

  const read = (path: string[], origin: string) =>
    JSON.stringify(valueAt(database, path)).replaceAll('{origin}', origin)
  const tell = ({
    path,
    origin,
    response,
  }: {
    path: string[]
    origin: string
    response: ServerResponse
  }) => response.write(`event: put\ndata: {"path":"/","data":${read(path, origin)}}\n\n`)
  const pathOf = (path = '') =>
    path
      .replace(/\.json$/, '')
      .split('/')
      .filter(Boolean)

  return {
    reset: () => {
      remoteConfig = data.remoteConfig
      database = data.database
      version++
      followers.forEach(tell)
    },
    routes: {
      'POST /firebase/v1/projects/:project/namespaces/:namespace': ({ headers }) => {
        const etag = `"${version}"`
        return headers['if-none-match'] === etag
          ? new Reply(304)
          : new Reply(
              200,
              { entries: remoteConfig, state: 'UPDATE', templateVersion: version },
              { etag }
            )
      },
      'POST /test/remoteConfig': ({ json }) => {
        const values = Object.entries(json()).map(([key, value]) => [key, String(value)])
        remoteConfig = { ...remoteConfig, ...Object.fromEntries(values) }
        version++
        return new Reply(200)
      },

      'GET /firebase/database/*path': ({ params, headers, origin, response }) => {
        const path = pathOf(params.path)
        if (headers.accept !== 'text/event-stream') {
          return new Reply(200, read(path, origin), { 'content-type': 'application/json' })
        }
        const follower = { path, origin, response }
        response.writeHead(200, {
          'content-type': 'text/event-stream',
          'cache-control': 'no-cache',
        })
        followers.add(follower)
        response.once('close', () => followers.delete(follower))
        tell(follower)
        return undefined
      },
      'PUT /firebase/database/*path': ({ params, json }) => {
        const value = json<unknown>()
        database = withValueAt(database, pathOf(params.path), value)
        followers.forEach(tell)
        return new Reply(200, JSON.stringify(value), { 'content-type': 'application/json' })
      },
    },
  }
}
