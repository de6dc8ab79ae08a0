import { Logger } from 'src/utils/Logger'

/** The download of the copy must not slow down the user's first moments. */
const START_AFTER_MS = 3000

/** Has public/serviceWorker.js keep the app in the browser. */
export const keepOfflineCopy: typeof import('./offlineCopy').keepOfflineCopy = () => {
  // Pages without a secure origin can't, and a development server's files change under their names.
  if (__DEV__ || !('serviceWorker' in navigator)) return
  setTimeout(async () => {
    try {
      await navigator.serviceWorker.register('/serviceWorker.js')
      const { active } = await navigator.serviceWorker.ready
      active?.postMessage('keep')
    } catch (error) {
      Logger.warn('platform/offlineCopy', 'The app will need a connection to open', error)
    }
  }, START_AFTER_MS)
}
