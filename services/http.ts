import http from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { gunzipSync } from 'node:zlib'
import type { WebSocket } from 'ws'
import { LOOPBACK } from '../scripts/ports'
import { decoded, requestedUrl } from '../scripts/requestedUrl'

export interface Request {
  method: string
  path: string
  /** The parts of the path that the route names. */
  params: Record<string, string>
  query: URLSearchParams
  headers: http.IncomingHttpHeaders
  /** Address that the client reached this server by, such as "http://localhost:4310". */
  origin: string
  text: string
  /** The body as JSON; a body that is none is refused with 400. */
  json: <Body = Record<string, unknown>>() => Body
  response: http.ServerResponse
}

export class Reply {
  constructor(
    readonly status: number,
    readonly body: unknown = '',
    readonly headers: http.OutgoingHttpHeaders = {}
  ) {}
}

/** Thrown to answer with a failure. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string
  ) {
    super(message)
  }
}

/** Answers with a `Reply`, with a value sent as JSON, or by itself through `response` (`undefined`). */
export type Handler = (request: Request) => unknown

/** "GET /tokens/:id" or "GET /files/*path" to its handler. The first route that fits answers. */
export type Routes = Record<string, Handler>

/** A path such as "/relay" to what takes each WebSocket that is opened there. */
export type Sockets = Record<string, (socket: WebSocket, query: URLSearchParams) => void>

/** What a test wants of the next answer of a path. */
export interface Override {
  /** Leaves it to the next request whose body holds this text. */
  about?: string
  status?: number
  delay?: number
  body?: unknown
  /** The request does its work, and the connection breaks before the answer. */
  isLost?: boolean
  /** All further requests get it, too, until `endOverrides`. */
  isLasting?: boolean
}

function compile(routes: Routes) {
  return Object.entries(routes).map(([key, handler]) => {
    const [method, path] = key.split(' ') as [string, string]
    const names = [...path.matchAll(/[:*](\w+)/g)].map(([, name]) => name!)
    const source = path.replace(/:\w+/g, '([^/]+)').replace(/\*\w+/g, '(.+)')
    return {
      method,
      names,
      handler,
      pattern: new RegExp(`^${source}/?$`),
    }
  })
}

async function readText(incoming: http.IncomingMessage) {
  const parts: Buffer[] = []
  for await (const part of incoming) {
    parts.push(part as Buffer)
  }
  const body = Buffer.concat(parts)
  // The header can't be trusted: one SDK names an encoding that it doesn't use.
  const isZipped = body[0] === 0x1f && body[1] === 0x8b
  return (isZipped ? gunzipSync(body) : body).toString()
}

/** The app's page has another port, so browsers ask first and want its origin by name. */
function allowOrigin({ headers }: http.IncomingMessage, response: http.ServerResponse) {
  if (headers.origin) {
    response.setHeader('access-control-allow-origin', headers.origin)
    response.setHeader('access-control-allow-credentials', 'true')
    response.setHeader('access-control-expose-headers', 'etag')
    response.setHeader('vary', 'origin')
  }
  if (headers['access-control-request-method']) {
    const wanted = headers['access-control-request-headers'] ?? ''
    response.setHeader('access-control-allow-headers', wanted)
    response.setHeader('access-control-allow-methods', 'GET, POST, PUT, PATCH, DELETE')
    response.setHeader('access-control-max-age', '600')
  }
}

function send(response: http.ServerResponse, { status, body, headers }: Reply) {
  const isText = typeof body === 'string'
  response.writeHead(status, {
    'content-type': isText ? 'text/plain; charset=utf-8' : 'application/json',
    ...headers,
  })
  response.end(isText || Buffer.isBuffer(body) ? body : JSON.stringify(body))
}

export class HttpServer {
  private readonly routes: ReturnType<typeof compile>
  private readonly overrides = new Map<string, Override[]>()
  private readonly sockets = new Set<Socket>()
  private readonly server = http.createServer((incoming, response) => {
    this.answer(incoming, response).catch((error) => {
      // The query of a link may hold its key.
      console.error(`${incoming.method} ${incoming.url?.split('?')[0]} failed:`, error)
      response.destroy()
    })
  })

  private readonly beforeReply?: () => void

  constructor(routes: Routes, options: { sockets?: Sockets; beforeReply?: () => void } = {}) {
    this.routes = compile(routes)
    this.beforeReply = options.beforeReply
    this.server.on('upgrade', (incoming, socket, head) => {
      const { pathname, searchParams } = requestedUrl(incoming)
      const take = options.sockets?.[pathname.replace(/(.)\/$/, '$1')]
      if (!take) {
        socket.on('error', () => {}).end('HTTP/1.1 404 Not Found\r\n\r\n')
        return
      }
      // The package goes by its path: where tests resolve packages as for a phone, its name leads to a stub.
      const { WebSocketServer } = require('../node_modules/ws/index.js') as typeof import('ws')
      new WebSocketServer({ noServer: true }).handleUpgrade(incoming, socket, head, (webSocket) => {
        webSocket.on('error', () => webSocket.terminate())
        take(webSocket, searchParams)
      })
    })
    // A busy client would send its next request on a connection that is just being closed.
    this.server.keepAliveTimeout = 0
    this.server.on('connection', (socket) => {
      this.sockets.add(socket)
      socket.once('close', () => this.sockets.delete(socket))
    })
  }

  overrideNext(path: string, override: Override) {
    this.overrides.set(path, [...(this.overrides.get(path) ?? []), override])
  }

  private takeOverride(path: string, text: string) {
    const overrides = this.overrides.get(path) ?? []
    const index = overrides.findIndex(({ about = '' }) => text.includes(about))
    return overrides[index]?.isLasting
      ? overrides[index]
      : overrides.splice(index, index < 0 ? 0 : 1)[0]
  }

  endOverrides(path: string) {
    this.overrides.delete(path)
  }

  reset() {
    this.overrides.clear()
  }

  /** Gives the port that it took, which 0 leaves to the system. */
  listen(port: number) {
    return new Promise<number>((resolve, reject) => {
      this.server.once('error', reject)
      this.server.listen(port, LOOPBACK, () => resolve((this.server.address() as AddressInfo).port))
    })
  }

  close() {
    const closed = new Promise<void>((resolve) => this.server.close(() => resolve()))
    for (const socket of this.sockets) {
      socket.destroy()
    }
    return closed
  }

  private async answer(incoming: http.IncomingMessage, response: http.ServerResponse) {
    allowOrigin(incoming, response)
    if (incoming.method === 'OPTIONS') {
      response.writeHead(204).end()
      return
    }
    const method = incoming.method ?? 'GET'
    const origin = `http://${incoming.headers.host}`
    const url = requestedUrl(incoming)
    const text = await readText(incoming)

    const override = this.takeOverride(url.pathname, text)
    if (override?.delay) {
      await new Promise((resolve) => setTimeout(resolve, override.delay))
    }
    if (override && (override.status !== undefined || override.body !== undefined)) {
      send(response, new Reply(override.status ?? 200, override.body ?? ''))
      return
    }

    const fitting = this.routes
      .filter((route) => route.method === method)
      .map(({ pattern, names, handler }) => ({ match: pattern.exec(url.pathname), names, handler }))
      .find(({ match }) => match)
    if (!fitting) {
      send(response, new Reply(404, `No ${method} ${url.pathname} here`))
      return
    }
    const request: Request = {
      method,
      path: url.pathname,
      params: Object.fromEntries(
        fitting.names.map((name, index) => [name, decoded(fitting.match![index + 1]!)])
      ),
      query: url.searchParams,
      headers: incoming.headers,
      origin,
      text,
      json: () => {
        try {
          return JSON.parse(text)
        } catch {
          throw new Refusal(400, 'The body is no JSON')
        }
      },
      response,
    }
    try {
      const result = await fitting.handler(request)
      this.beforeReply?.()
      if (override?.isLost) {
        response.destroy()
      } else if (result !== undefined) {
        send(response, result instanceof Reply ? result : new Reply(200, result))
      }
    } catch (error) {
      if (error instanceof Refusal) {
        send(response, new Reply(error.status, { message: error.message }))
      } else {
        console.error(`${method} ${url.pathname} failed:`, error)
        send(response, new Reply(500, { message: String(error) }))
      }
    }
  }
}
