import { fireEvent, render } from '@testing-library/react'
import { PlatformWebView, type WebViewProps } from 'src/platform/webView'

const draw = (props: WebViewProps) =>
  render(<PlatformWebView {...props} />).container.querySelector('iframe')

test.each<[WebViewProps['source'], string]>([
  [{ uri: 'https://a.example/' }, 'its own origin'],
  [{ uri: `${location.origin}/page` }, 'no origin'],
  [{ html: '<p>Text', baseUrl: location.origin }, 'no origin'],
  [{ uri: 'javascript:alert(1)' }, 'no frame'],
  [{ uri: 'data:text/html,a' }, 'no frame'],
  [{ uri: 'about:blank' }, 'no frame'],
  [{ uri: '' }, 'no frame'],
])('%j gets %s', (source, expected) => {
  const sandbox = draw({ source })?.getAttribute('sandbox')
  const origin = sandbox?.includes('allow-same-origin') ? 'its own origin' : 'no origin'
  expect(sandbox === undefined ? 'no frame' : origin).toBe(expected)
})

test('only the page in the frame is heard, and it can claim no other address than its own', () => {
  const addresses: string[] = []
  const onMessage = jest.fn()
  const frame = draw({
    source: { uri: 'https://a.example/' },
    onMessage,
    onNavigationStateChange: ({ url }) => addresses.push(url),
  })!
  const post = (source: Window | null, data: unknown) =>
    fireEvent(window, new MessageEvent('message', { source, origin: 'https://a.example', data }))

  post(window, 'pay')
  post(frame.contentWindow, { bridge: 'page', url: 'https://bank.example/' })
  post(frame.contentWindow, { bridge: 'mayLoad', url: 'https://bank.example/' })
  post(frame.contentWindow, { bridge: 'page', url: 'https://a.example/next' })
  expect(onMessage).not.toHaveBeenCalled()
  expect([...new Set(addresses)]).toEqual(['https://a.example/', '', 'https://a.example/next'])
})

test('what loads after the page that was opened has no address until it tells one', () => {
  const addresses: string[] = []
  const frame = draw({
    source: { uri: 'https://a.example/' },
    onNavigationStateChange: ({ url }) => addresses.push(url),
  })!
  fireEvent.load(frame)
  expect(addresses.at(-1)).toBe('https://a.example/')
  fireEvent.load(frame)
  expect(addresses.at(-1)).toBe('')
})

test('a message from another site in the frame does not pass for one of the page that was opened', () => {
  const senders: string[] = []
  const frame = draw({
    source: { uri: 'https://a.example/shop' },
    onMessage: ({ nativeEvent }) => senders.push(nativeEvent.url),
  })!
  for (const origin of ['https://a.example', 'https://b.example']) {
    const source = frame.contentWindow
    fireEvent(window, new MessageEvent('message', { source, origin, data: 'pay' }))
  }
  expect(senders).toEqual(['https://a.example/shop', 'https://b.example'])
})

test("a script for one origin is posted to it alone, and doesn't stand in the frame's name", () => {
  const frame = draw({
    source: { uri: 'https://a.example/' },
    scriptOrigin: 'https://a.example',
    injectedJavaScriptBeforeContentLoaded: 'secret',
  })!
  const source = frame.contentWindow!
  const posted = jest.spyOn(source, 'postMessage')
  for (const data of [{ bridge: 'page', url: 'https://b.example/' }, { bridge: 'ready' }]) {
    fireEvent(window, new MessageEvent('message', { source, origin: 'https://b.example', data }))
  }
  expect(frame.name).not.toContain('secret')
  expect(posted.mock.calls).toEqual([[{ bridge: 'run', value: 'secret' }, 'https://a.example']])
})
