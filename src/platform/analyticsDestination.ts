import {
  type Plugin,
  QueueFlushingPlugin,
  type SegmentAPISettings,
  SegmentDestination,
  type SegmentEvent,
} from '@segment/analytics-react-native'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { growingPause } from 'src/utils/waiting'

/** Events of about 3 KB each, which lie in the browser's 5 MB beside other things. */
const KEPT_AT_MOST = 300
const KEPT_FOR = 7 * ONE_DAY_IN_MILLIS
const BATCH_SIZE = 100
/** ms */
const UPLOAD_TIME_LIMIT = 30_000
/** Statuses that refuse the moment and not the events, which are sent again. */
const passing = [408, 429]

/**
 * Holds the events until the service has them. The client's own keeps all of them for ever when the service
 * is blocked, tries again without a pause, and sends what lies beyond 500 KB in a request for each event.
 */
export class AnalyticsDestination extends SegmentDestination {
  private readonly queue = new QueueFlushingPlugin((events) => this.send(events))
  /** Known with the settings: some workspaces are served from another region. */
  private address?: string
  private readonly pause = growingPause(30_000, 30 * 60_000)
  private pausedUntil = 0

  constructor(
    private readonly writeKey: string,
    private readonly host: string | undefined
  ) {
    super()
  }

  override add(plugin: Plugin) {
    return super.add(plugin instanceof QueueFlushingPlugin ? this.queue : plugin)
  }

  override update({ integrations }: SegmentAPISettings) {
    const { apiHost } = (integrations[this.key] ?? {}) as { apiHost?: string }
    this.address = `${this.host ?? `https://${apiHost ?? 'api.segment.io/v1'}`}/b`
  }

  override flush() {
    return this.queue.flush()
  }

  private async send(events: SegmentEvent[]) {
    const oldest = Date.now() - KEPT_FOR
    const kept = events
      .slice(-KEPT_AT_MOST)
      .filter(({ timestamp }) => !timestamp || Date.parse(timestamp) > oldest)
    const isKept = new Set(kept)
    await this.forget(events.filter((event) => !isKept.has(event)))

    for (
      let start = 0;
      start < kept.length && Date.now() >= this.pausedUntil;
      start += BATCH_SIZE
    ) {
      const batch = kept.slice(start, start + BATCH_SIZE)
      if (await this.upload(batch)) {
        this.pause.failures = 0
        await this.forget(batch)
      } else {
        this.pausedUntil = Date.now() + this.pause.next()
      }
    }
  }

  /** Tells whether the service is done with them. */
  private async upload(events: SegmentEvent[]): Promise<boolean> {
    if (!this.address) return false
    const batch = events.map(({ _queuedAt, ...event }) => event)
    const controller = new AbortController()
    const timer = setTimeout(() => controller.abort(), UPLOAD_TIME_LIMIT)
    try {
      const { status } = await fetch(this.address, {
        method: 'POST',
        signal: controller.signal,
        headers: { 'Content-Type': 'application/json; charset=utf-8' },
        body: JSON.stringify({ batch, sentAt: new Date().toISOString(), writeKey: this.writeKey }),
      })
      return status < 500 && !passing.includes(status)
    } catch {
      return false
    } finally {
      clearTimeout(timer)
    }
  }

  private forget(events: SegmentEvent[]) {
    return this.queue.dequeueByMessageIds(events.flatMap(({ messageId }) => messageId ?? []))
  }
}
