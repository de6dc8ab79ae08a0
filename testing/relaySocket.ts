import type { Sockets } from 'services/http'
import type { UnreliableNetwork } from 'testing/unreliableNetwork'

const [CONNECTING, OPEN, CLOSED] = [0, 1, 3] as const

type Listener = (event: { data?: string; code?: number }) => void

/**
 * In place of `WebSocket`, and of the real connection behind it: the relay's own code answers. Each message
 * waits for its turn in the network's queue, as requests do, and a fault ends the connection.
 */
export class RelaySocket {
  onopen?: Listener
  onmessage?: Listener
  onerror?: Listener
  onclose?: Listener
  readyState: number = CONNECTING
  private readonly relayListeners = new Map<string, (data?: string) => void>()

  constructor(
    url: string,
    take: Sockets[string],
    private readonly network: UnreliableNetwork,
    private readonly isReliable: boolean
  ) {
    const relaySide = {
      on: (event: string, listener: () => void) => this.relayListeners.set(event, listener),
      send: (data: string) => this.deliver(() => this.onmessage?.({ data })),
      close: (code: number) => this.close(code),
    }
    this.deliver(() => {
      this.readyState = OPEN
      take(relaySide as never, new URL(url).searchParams)
      this.onopen?.({})
    })
  }

  send(data: string) {
    this.deliver(() => this.relayListeners.get('message')?.(data))
  }

  close(code = 1000) {
    this.network.queue(async () => this.end(code))
  }

  private deliver(give: () => void) {
    this.network.queue(async () => {
      if (this.readyState === CLOSED) return
      const fault = this.isReliable ? undefined : this.network.faultOf('relay')
      if (fault !== 'request lost') give()
      if (fault) this.end(1006)
    })
  }

  private end(code: number) {
    if (this.readyState === CLOSED) return
    if (this.readyState === CONNECTING) this.onerror?.({})
    this.readyState = CLOSED
    this.relayListeners.get('close')?.()
    this.onclose?.({ code })
  }
}
