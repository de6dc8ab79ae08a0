/*
 * Collects the analytics events that the app sends in batches, in memory and in order of arrival,
 * until a reset empties the list.
 */
import { Reply } from '../http'
import type { Service } from '../service'

/** Analytics. Tests read the events at /test/analytics, oldest first. */
export function segmentService(): Service {
  const events: object[] = []
  return {
    reset: () => {
      events.length = 0
    },
    routes: {
      'GET /segment/v1/projects/:key/settings': ({ params }) => ({
        integrations: { 'Segment.io': { apiKey: params.key } },
      }),
      'POST /segment/v1/b': ({ json }) => {
        // Spread out, so that the list holds events and not batches: two batches of three make six
        // entries.
        events.push(...json<{ batch: object[] }>().batch)
        return new Reply(200, { success: true })
      },
      'GET /test/analytics': () => events,
    },
  }
}
