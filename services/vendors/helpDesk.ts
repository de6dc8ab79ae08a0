/*
 * Plays a help desk's interface in two steps: a log file is uploaded first and gets a token, then
 * a request names such tokens and is stored together with the files behind them. Both steps check
 * the same key before they touch anything.
 */
import { randomUUID } from 'node:crypto'
import { Refusal, Reply, type Request } from '../http'
import { keys } from '../keys'
import type { Context, Service } from '../service'

interface SupportRequest {
  request: { comment?: { body?: string; uploads?: string[] } }
}

/** Takes log files and requests; tests read them at /test/support. */
export function helpDeskService({ keep }: Context): Service {
  const uploads = keep(
    'supportUploads',
    new Map<string, { filename: string | null; text: string }>()
  )
  const requests = keep<object[]>('supportRequests', [])

  const authorize = ({ headers }: Request) => {
    const credentials = headers.authorization?.replace(/^Basic /, '') ?? ''
    // The decoded credentials look like "user/token:abc", which gives the key "abc"; without that
    // separator there is no key, and the call is refused.
    const [, key] = Buffer.from(credentials, 'base64').toString().split('/token:')
    if (!key || key !== keys.helpDesk) {
      throw new Refusal(401, "Couldn't authenticate you")
    }
  }

  return {
    routes: {
      'POST /helpdesk/api/v2/uploads.json': (request) => {
        authorize(request)
        const token = randomUUID()
        uploads.set(token, { filename: request.query.get('filename'), text: request.text })
        return new Reply(201, { upload: { token } })
      },
      'POST /helpdesk/api/v2/requests': (incoming) => {
        authorize(incoming)
        const { request } = incoming.json<SupportRequest>()
        // An unknown token becomes undefined here, and a single one has the whole request refused
        // below, so no request is stored with a file missing.
        const files = (request?.comment?.uploads ?? []).map((token) => uploads.get(token))
        if (!request?.comment?.body || files.includes(undefined)) {
          throw new Refusal(422, 'A text and known uploads are needed')
        }
        requests.push({ ...request, files })
        // The count after adding, so the first request has the id 1.
        return new Reply(201, { request: { id: requests.length } })
      },
      'GET /test/support': () => requests,
    },
  }
}
