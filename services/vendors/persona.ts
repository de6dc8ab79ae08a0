/*
 * Stands in for an identity check that runs in a frame. The app finds the template's id in the
 * realtime database and opens the widget with it; a button there posts the chosen outcome to the
 * server, which records it by wallet address, and then the page tells its parent frame how it
 * went. Other services can read the outcomes from the returned map.
 */
import { randomUUID } from 'node:crypto'
import { html, page } from '../html'
import { Refusal } from '../http'
import type { Context, Service } from '../service'

/**
 * The database entry hands out this same id that the widget demands, so the two cannot drift
 * apart.
 */
const TEMPLATE_ID = 'itmpl_local'

// The messages are those that the vendor's client takes from its frame.
const widgetScript = html`<script>
  const query = new URLSearchParams(location.search)
  const tell = (name, more) => parent.postMessage(
    { name, templateId: query.get('inquiry-template-id'), containerId: query.get('container-id'), metadata: {}, ...more },
    query.get('iframe-origin')
  )
  const breakDown = () => tell('error', { error: { status: 0, code: 'application_error' } })
  async function finish(status) {
    const body = JSON.stringify({ address: query.get('reference-id'), status })
    const response = await fetch('/persona/inquiries', { method: 'POST', body }).catch(() => {})
    if (response?.ok) tell('complete', { metadata: await response.json() })
    else breakDown()
  }
  tell('load')
  tell('ready')
</script>`

/** The identity check in the browser: in place of showing a document, one chooses how it ends. */
export function personaService({ keep }: Context) {
  const statuses = keep('personaInquiries', new Map<string, string>())

  const routes: Service['routes'] = {
    'GET /persona/widget': ({ query }) => {
      if (query.get('inquiry-template-id') !== TEMPLATE_ID)
        throw new Refusal(404, 'No such template')
      // Passing and failing both store a status first and then send 'complete', so a failed check
      // also ends as a completed inquiry, and only the stored status tells them apart. Breaking
      // down and cancelling send their message without storing anything. If storing fails, the
      // page reports an error instead.
      return page(
        'Identity check',
        html`<style>html { background: #fff } button { display: block; width: 100%; margin: .75em 0 }</style>
          <p>A real check would now ask for a document and a photo.</p>
          <button onclick="finish('completed')">Pass the check</button>
          <button onclick="finish('failed')">Fail the check</button>
          <button onclick="breakDown()">Break down</button>
          <button onclick="tell('exit')">Cancel</button>${widgetScript}`
      )
    },
    'POST /persona/inquiries': ({ json }) => {
      const { address, status } = json<{ address?: string; status?: string }>()
      if (!address || !status) throw new Refusal(400, 'An inquiry has an address and a status')
      // Lower case makes addresses with and without checksum capitals one key; a later inquiry
      // replaces the earlier outcome.
      statuses.set(address.toLowerCase(), status)
      return { inquiryId: `inq_${randomUUID()}`, status, fields: {} }
    },
  }

  return {
    routes,
    database: { 'persona/templateId': TEMPLATE_ID },
    /** By wallet address in lower case: how its latest inquiry ended, "completed" or "failed". */
    statuses,
  }
}
