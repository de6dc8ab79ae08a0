import { Buffer } from 'node:buffer'
import { WebSocket } from 'ws'
import { emitter, nativeModule } from '../native'
import { checkReach } from '../network'
import { emit } from '../runtime'

const sockets = new Map<number, WebSocket>()

nativeModule('WebSocketModule', {
  ...emitter,
  connect(url: string, protocols: string[] | null, _options: object, id: number) {
    const failed = ({ message }: Error) => emit('websocketFailed', { id, message })
    try {
      checkReach(url)
    } catch (error) {
      return failed(error as Error)
    }
    const socket = new WebSocket(url, [...(protocols ?? [])])
    sockets.set(id, socket)
    socket.on('open', () => emit('websocketOpen', { id, protocol: socket.protocol }))
    socket.on('message', (data, isBinary) =>
      emit('websocketMessage', {
        id,
        type: isBinary ? 'binary' : 'text',
        data: (data as Buffer).toString(isBinary ? 'base64' : 'utf8'),
      })
    )
    socket.on('close', (code, reason) => emit('websocketClosed', { id, code, reason: `${reason}` }))
    socket.on('error', failed)
  },
  send: (text: string, id: number) => sockets.get(id)?.send(text),
  sendBinary: (data: string, id: number) => sockets.get(id)?.send(Buffer.from(data, 'base64')),
  ping: (id: number) => sockets.get(id)?.ping(),
  close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
})
