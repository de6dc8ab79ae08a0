import { pageHeading } from 'src/webview/pageHeading'

const url = 'https://user@news.example:8443/a?b'

test.each([
  [{ url, title: 'Fees: a guide', loading: false }, 'Fees: a guide', 'news.example'],
  [{ url, title: 'Fees', loading: true }, 'Loading…', 'news.example'],
  [{ url, title: '', loading: false }, 'Loading…', 'news.example'],
  [{ url, title: 'https://bank.example', loading: false }, 'Loading…', 'news.example'],
  [{ url: 'about:blank', title: 'Checkout', loading: false }, 'Checkout', ' '],
  [{ url, title: undefined as never, loading: false }, ' ', 'news.example'],
])('%j is headed %j over %j', (page, title, subTitle) => {
  expect(pageHeading(page, 'Loading…')).toEqual({ title, subTitle })
})
