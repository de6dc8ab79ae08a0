import { type Options, type Services, startServices } from 'services/start'
import { leadTo, servicesHost } from 'testing/servicesPort'

let running: Services | undefined
afterAll(() => running?.stop())

/** Starts chains and stand-ins where this test file's app looks for them. They stop after its last test. */
export async function startLocalServices(options?: Omit<Options, 'port'>): Promise<Services> {
  if (running) throw new Error('A test file has one set of services: start them in beforeAll')
  running = await startServices({ blockTime: 20, ...options, port: 0 })
  const { host, port } = new URL(running.urls.base)
  leadTo(Number(port))
  const urls = JSON.parse(JSON.stringify(running.urls).replaceAll(host, servicesHost))
  return { ...running, urls }
}
