import { follow } from './api/shortLinks'
import { html, page } from './html'
import type { Service, World } from './service'

/** A form posts its fields as JSON, as tests do, and shows the `message` of the answer. */
const formScript = html`<script>
  addEventListener('submit', async (event) => {
    event.preventDefault()
    const form = event.target
    const output = form.querySelector('output') ?? form.appendChild(document.createElement('output'))
    output.value = '…'
    try {
      const body = JSON.stringify(Object.fromEntries(new FormData(form, event.submitter)))
      const response = await fetch(form.getAttribute('action'), { method: 'POST', body })
      const { message } = await response.json().catch(() => ({}))
      output.value = message ?? (response.ok ? 'Done.' : 'That failed.')
    } catch {
      output.value = 'The local services do not answer.'
    }
  })
</script>`

/** One page for all that happens outside the phone: a section of each stand-in that has one. */
export const outsideWorld = ({ services, appUrl }: World): Service => ({
  routes: {
    'GET /': async (request) => {
      // A long link of the app has this host, too.
      const link = request.query.get('link')
      if (link && URL.canParse(link)) return follow(link)
      const sections = await Promise.all(
        services().map(
          async ({ section }) =>
            section &&
            html`<section aria-label="${section.title}"><h2>${section.title}</h2>${await section.body(request)}</section>`
        )
      )
      const wallet = appUrl ? html`<a href="${appUrl}">the wallet</a>` : 'the wallet'
      return page(
        'The outside world',
        html`<p>What happens around ${wallet} happens here. Nothing on the local chains is worth anything. Reload to see what is new.</p>${sections}${formScript}`
      )
    },
  },
})
