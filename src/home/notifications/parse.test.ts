import { parseCleverTapMessages, parseRemoteNotifications } from 'src/home/notifications/parse'

const link = { text: 'Ask us', url: { android: { text: 'zentavo://wallet/cashIn' } } }
const message = (content: object = {}, tags: unknown = []) => ({
  _id: 'first',
  msg: { tags, content: [{ message: { text: 'Hello' }, action: { links: [link] }, ...content }] },
})

test.each([
  ['no text', message({ message: { text: '' } })],
  ['no link', message({ action: { links: [] } })],
  ['a link for another system only', message({ action: { links: [{ ...link, url: {} }] } })],
  ['no id', { ...message(), _id: undefined }],
  ['nothing at all', null],
])('an inbox message with %s is left out, and the others stay', (_, bad) => {
  expect(parseCleverTapMessages([bad, message()])).toMatchObject([
    { messageId: 'first', text: 'Hello', ctaUrl: 'zentavo://wallet/cashIn' },
  ])
})

test.each([
  [['priority:70', 'openInExternalBrowser'], 70, true],
  [['priority:high'], undefined, false],
  ['priority:70', undefined, false],
])('the tags %j of an inbox message', (tags, priority, openInExternalBrowser) => {
  expect(parseCleverTapMessages([message({}, tags)])).toMatchObject([
    { priority, openInExternalBrowser },
  ])
})

test('no notifications at all are no bad reply', () => {
  expect(parseRemoteNotifications({})).toEqual({})
})

test('a bad notification costs no other its place, and a bad picture only itself', () => {
  const good = { content: { en: { body: 'Hi', cta: 'Go', dismiss: 'No' } }, ctaUri: 'https://a.b' }
  const parsed = parseRemoteNotifications({
    bad: { ...good, content: 'Hi' },
    good: { ...good, iconUrl: 'javascript:alert(1)' },
  })
  expect(parsed).toEqual({ good })
  expect(parseRemoteNotifications({ bad: { ...good, content: 'Hi' } })).toEqual({})
})
