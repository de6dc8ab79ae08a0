/**
 * A local page puts this before its own scripts. In the browser's frame (src/platform/webView.web.tsx)
 * it then behaves as in a phone's web view: it runs the app's scripts, has `ReactNativeWebView`, tells its
 * address and title, and asks before it follows a link. Anywhere else this does nothing.
 *
 * Redirects and posted forms are not asked about. A page given as text, and those that follow it, have no
 * origin and no history: there only clicks on links are asked about.
 */
export const webViewBridge = `<script>(() => {
  if (parent === window || !name.startsWith('{')) return
  const send = (message) => parent.postMessage(message, '*')
  const history = window.navigation?.currentEntry ? navigation : undefined
  window.ReactNativeWebView = { postMessage: (data) => send(String(data)) }

  const report = () => send({
    bridge: 'page',
    url: location.href === 'about:srcdoc' ? 'about:blank' : location.href,
    title: document.title,
    loading: document.readyState !== 'complete',
    canGoBack: history?.canGoBack,
    canGoForward: history?.canGoForward,
  })
  report()
  addEventListener('pageshow', () => {
    report()
    new MutationObserver(report).observe(document.head, { subtree: true, childList: true })
  })
  history?.addEventListener('currententrychange', report)

  let permitted
  const ask = (event, url) => {
    event.preventDefault()
    send({ bridge: 'mayLoad', url })
  }
  history?.addEventListener('navigate', (event) => {
    const { url, sameDocument } = event.destination
    const isNew = ['push', 'replace'].includes(event.navigationType) && !sameDocument
    if (isNew && event.cancelable && !event.formData && url !== permitted) ask(event, url)
  })
  addEventListener('click', (event) => {
    const link = event.target.closest?.('a[href]')
    if (!history && link && !event.defaultPrevented) ask(event, link.href)
  })

  const commands = {
    go: (url) => location.assign((permitted = url)),
    reload: () => location.reload(),
    stop: () => stop(),
    run: (script) => (0, eval)(script),
  }
  addEventListener('message', ({ source, data }) => {
    if (source === parent) commands[data?.bridge]?.(data.value)
  })
  commands.run(JSON.parse(name).startScript)
  send({ bridge: 'ready' })
})()</script>`
