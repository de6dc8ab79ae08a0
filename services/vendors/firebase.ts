import type { ServerResponse } from 'node:http'
import data from '../data/firebase.json'
import { Reply, type Routes } from '../http'
import type { Context } from '../service'
import { atOrigin } from './atOrigin'

type Tree = { [key: string]: unknown }

const valueAt = (tree: unknown, path: string[]): unknown =>
  path.reduce((node, key) => (node as Tree | null)?.[key] ?? null, tree)

function withValueAt(tree: unknown, [key, ...rest]: string[], value: unknown): unknown {
  return key === undefined
    ? value
    : { ...(tree as Tree), [key]: withValueAt((tree as Tree | null)?.[key], rest, value) }
}

/**
 * Remote configuration (data/firebase.json and the other stand-ins'; tests change it at
 * /test/remoteConfig) and the realtime database
 * over its REST interface: a reader that accepts an event stream is told of every change.
 */
export function firebaseService({ keep, services }: Context) {
  const changedValues = keep<Record<string, string>>('remoteConfig', {})
  /** What was written over the declared nodes, by path, the latest last. */
  const written = keep('database', new Map<string, unknown>())
  // No earlier start has given this version out.
  let version = Date.now()
  const followers = new Set<{ path: string[]; origin: string; response: ServerResponse }>()

  const remoteConfig = () =>
    Object.assign(
      {},
      data.remoteConfig,
      ...services().map((one) => one.remoteConfig),
      changedValues
    )
  const database = () =>
    [
      ...services().flatMap(({ database = {} }) => Object.entries(database)),
      ...written,
    ].reduce<unknown>(
      (tree, [path, value]) => withValueAt(tree, pathOf(path), value),
      data.database
    )

  // Links lead to the services' usual name, not to the one that the app keeps for the database.
  const read = (path: string[], origin: string) =>
    JSON.stringify(atOrigin(valueAt(database(), path), origin.replace('127.0.0.1', 'localhost')))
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

  const write = (path: string, value: unknown) => {
    written.delete(path)
    written.set(path, value)
    followers.forEach(tell)
  }

  return {
    /** Sets a node of the database, as a server of the app's maker would. */
    write,
    reset: () => {
      version++
      followers.forEach(tell)
    },
    routes: {
      'POST /firebase/v1/projects/:project/namespaces/:namespace': ({ headers, origin }) => {
        const etag = `"${version}"`
        return headers['if-none-match'] === etag
          ? new Reply(304)
          : new Reply(
              200,
              {
                entries: atOrigin(remoteConfig(), origin),
                state: 'UPDATE',
                templateVersion: version,
              },
              { etag }
            )
      },
      'POST /test/remoteConfig': ({ json }) => {
        const values = Object.entries(json()).map(([key, value]) => [key, String(value)])
        Object.assign(changedValues, Object.fromEntries(values))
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
        write(params.path!, value)
        return new Reply(200, JSON.stringify(value), { 'content-type': 'application/json' })
      },
    } satisfies Routes,
  }
}
