import { createServer } from 'node:net'

const isFree = (port: number) =>
  new Promise<boolean>((resolve) => {
    const server = createServer()
    server.once('error', () => resolve(false))
    server.listen(port, () => server.close(() => resolve(true)))
  })

/** The wanted port, or the next free one, which is then said. */
export async function freePort(wanted: number, forWhat: string): Promise<number> {
  for (let port = wanted; port < wanted + 100; port++) {
    if (await isFree(port)) {
      if (port !== wanted) console.info(`Port ${wanted} is taken; ${forWhat} takes ${port}.`)
      return port
    }
  }
  throw new Error(`No free port for ${forWhat} from ${wanted} on`)
}
