import { waitAtMost } from 'src/utils/waiting'

/** ms. Browsers themselves end an installation that takes too long, but not the question for a newer one. */
const ANSWER_TIMEOUT = 30_000

/**
 * A browser keeps one release of the app (public/serviceWorker.js). This has it fetch the newest, and opens
 * that, from the network if it has no room. Fails when there is no newer one, or none can be had.
 */
export async function openNewestRelease(): Promise<void> {
  const registration = await navigator.serviceWorker?.getRegistration()
  if (registration) {
    // One may have come before the connection went, or still be on its way.
    await waitAtMost(ANSWER_TIMEOUT, registration.update()).catch(() => {})
    const worker = registration.installing ?? registration.waiting
    while (worker && worker.state !== 'activated' && worker.state !== 'redundant') {
      await new Promise((resolve) =>
        worker.addEventListener('statechange', resolve, { once: true })
      )
    }
    const { release } = document.querySelector<HTMLElement>('[data-release]')!.dataset
    const newest = (await caches.keys()).at(-1)
    if (!newest || newest === release) throw new Error('No newer release has come')
    if (!(await caches.match('/', { cacheName: newest }))) {
      // It has no room beside the one before, and is only online: where none is kept, the worker opens that.
      const page = await waitAtMost(ANSWER_TIMEOUT, fetch('/', { cache: 'no-cache' }))
      if (!(await page?.text())?.includes(newest)) throw new Error('No newer release is online')
      await caches.delete(release!)
    }
  }
  window.location.reload()
  return new Promise(() => {}) // busy until this page is gone
}
