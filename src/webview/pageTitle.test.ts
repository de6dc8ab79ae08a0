import { pageTitle } from 'src/webview/pageTitle'

const url = 'https://user@news.example:8443/a?b'

test.each([
  [{ url, title: 'Fees: a guide', loading: false }, 'Fees: a guide'],
  [{ url, title: 'Fees', loading: true }, 'Loading…'],
  [{ url, title: '', loading: false }, 'Loading…'],
  [{ url, title: 'https://bank.example', loading: false }, 'Loading…'],
  [{ url, title: undefined as never, loading: false }, ' '],
])('%j is headed %j', (page, title) => {
  expect(pageTitle(page, 'Loading…')).toBe(title)
})
