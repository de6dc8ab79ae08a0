import { offerLinksToRunningTab } from './links.web'

/**
 * Two tabs would overwrite each other's state, so only one of them runs the app. A second one says so,
 * and starts when the first is closed.
 */
export const whenOnlyInstance: typeof import('./onlyInstance').whenOnlyInstance = (
  start,
  readNotice
) => {
  const forever = new Promise<never>(() => {})
  const run = () => {
    start()
    return forever
  }
  void navigator.locks.request('wallet', { ifAvailable: true }, (lock) => {
    if (lock) return run()
    offerLinksToRunningTab()
    const notice = document.createElement('p')
    notice.role = 'status'
    notice.style.cssText = 'flex:1;margin:40vh 24px 0;text-align:center;font:18px/28px sans-serif'
    document.getElementById('root')!.append(notice)
    void readNotice().then((text) => {
      notice.textContent = text
    })
    void navigator.locks.request('wallet', () => {
      notice.remove()
      return run()
    })
  })
}
