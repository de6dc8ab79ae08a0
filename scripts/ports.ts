import { createServer } from 'node:net'

/** What is served here takes orders from anybody, so no other machine may reach it. */
export const LOOPBACK = '127.0.0.1'

const isTaken = (port: number, host: string) =>
  new Promise<boolean>((resolve) => {
    const server = createServer()
    server.once('error', ({ code }: NodeJS.ErrnoException) =>
      resolve(code === 'EADDRINUSE' || code === 'EACCES')
    )
    server.listen(port, host, () => server.close(() => resolve(false)))
  })

/** "localhost" leads to either address. */
const isFree = async (port: number) =>
  !(await isTaken(port, LOOPBACK)) && !(await isTaken(port, '::1'))

/** The wanted port, or the next free one, which is then said. */
export async function freePort(wanted: number, forWhat: string): Promise<number> {
  for (let port = wanted; port < wanted + 100; port++) {
    if (await isFree(port)) {
      if (port !== wanted) console.info(`Port ${wanted} is taken: ${port} serves ${forWhat}.`)
      return port
    }
  }
  throw new Error(`No free port for ${forWhat} from ${wanted} on`)
}
