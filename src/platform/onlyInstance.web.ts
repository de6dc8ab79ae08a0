import { passLinkToRunningTab } from './links.web'

const notices: Record<string, string> = {
  en: 'Your wallet is open in another tab. Close it to continue here.',
  es: 'Tu wallet está abierta en otra pestaña. Ciérrala para continuar aquí.',
}

/**
 * Two tabs would overwrite each other's state, so only one of them runs the app. A second one says so,
 * loads nothing, and starts when the first is closed.
 */
export const whenOnlyInstance: typeof import('./onlyInstance').whenOnlyInstance = (start) => {
  const forever = new Promise<never>(() => {})
  const run = () => {
    start()
    return forever
  }
  void navigator.locks.request('wallet', { ifAvailable: true }, (lock) => {
    if (lock) return run()
    passLinkToRunningTab()
    const notice = document.createElement('p')
    notice.role = 'status'
    notice.textContent = notices[navigator.language.slice(0, 2)] ?? notices.en!
    notice.style.cssText = 'flex:1;margin:40vh 24px 0;text-align:center;font:18px/28px sans-serif'
    document.getElementById('root')!.append(notice)
    void navigator.locks.request('wallet', () => {
      notice.remove()
      return run()
    })
  })
}
