import { type AddressInfo, connect, createServer } from 'node:net'
import { pipeline } from 'node:stream'

// The app reads its settings when its files load, which is before a test can start anything. So every
// test file gets a port of its own first, and the settings name that one. It leads nowhere until the
// file starts the services.

let target: number | undefined

const server = createServer({ noDelay: true }, (socket) => {
  if (!target) return void socket.destroy()
  pipeline(socket, connect({ port: target, noDelay: true }), socket, () => {})
})
server.listen(0).unref()
afterAll(() => void server.close())

export const servicesHost = `localhost:${(server.address() as AddressInfo).port}`

export function leadTo(port: number) {
  target = port
}

process.env.EXPO_PUBLIC_SETTINGS = process.env.EXPO_PUBLIC_SETTINGS!.replaceAll(
  /(localhost|127\.0\.0\.1):4310/g,
  servicesHost
)
