/*
 * Builds services from one shared world object, joins their route and socket tables, and gives the
 * server a hook that saves the keeper.
 */
import { HttpServer } from './http'
import type { Keeper } from './keeper'
import type { Context, Service } from './service'

/** Makes each stand-in once, and a server that answers for all of them. */
export function assemble<Rest extends object>(
  keeper: Keeper,
  rest: Rest,
  standIns: ((world: Context & Rest) => Service)[]
) {
  const made = new Map<unknown, Service>()
  const world = {
    ...rest,
    keep: keeper.keep,
    services: () => [...made.values()],
    use: (standIn: (world: unknown) => Service) => {
      if (!made.has(standIn)) made.set(standIn, standIn(world))
      return made.get(standIn)
    },
  } as unknown as Context & Rest
  for (const standIn of standIns) world.use(standIn)

  const joined = <Handler>(tables: (Record<string, Handler> | undefined)[]) => {
    const all: Record<string, Handler> = {}
    for (const [route, handler] of tables.flatMap((table) => Object.entries(table ?? {}))) {
      if (route in all) throw new Error(`Two stand-ins answer ${route}`)
      all[route] = handler
    }
    return all
  }
  const services = world.services()
  const server = new HttpServer(joined(services.map(({ routes }) => routes)), {
    sockets: joined(services.map(({ sockets }) => sockets)),
    beforeReply: () => keeper.save(),
  })
  return { world, server }
}
