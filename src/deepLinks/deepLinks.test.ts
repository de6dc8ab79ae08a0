import { runSaga } from 'redux-saga'
import { convertQueryToScreenParams } from 'src/deepLinks/parse'
import { takeLink, takeTappedLink } from 'src/deepLinks/takeLink'
import { claimWaitingLinks, keepClaimLink, NoAnswerToClaim } from 'src/deepLinks/waitingClaims'
import { createInviteLink } from 'src/invite/dynamicLinks'
import { startLocalServices } from 'testing/services'
import { resetStore, store } from 'testing/store'
import { until } from 'testing/until'

jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

const KEY = 'ab'.repeat(32)
const claimLink = `https://any.example/jumpstart/0x${KEY}/celo-alfajores`

async function claimAll() {
  const claimed: string[] = []
  await runSaga({}, claimWaitingLinks, (url: string) => claimed.push(url)).toPromise()
  return claimed
}

beforeEach(() => void resetStore())

test.each([
  ['a claim link of any host', claimLink, [claimLink]],
  ['a wrapped claim link', `https://x.example/?link=${encodeURIComponent(claimLink)}`, [claimLink]],
  ['a WalletConnect link', `wc:topic@2?symKey=${KEY}`, []],
  ['a wrapped WalletConnect link', `zentavo://wallet/wc?uri=wc%3At%402%3FsymKey%3D${KEY}`, []],
])('%s waits outside the state', async (_, url, claims) => {
  takeLink(url, false)
  takeLink('zentavo://wallet/cashIn', false)
  expect(await claimAll()).toEqual(claims)
  expect(store.getState().app.pendingDeepLinks).toEqual([
    { url: 'zentavo://wallet/cashIn', isSecureOrigin: false },
  ])
})

test.each([
  ['cashIn', [false, true], [false]],
  ['cashIn', [true, false], [true]],
  ['cashIn', [false, false], [false, false]],
  ['openScreen?screen=Support', [true, false], [true]],
  ['openScreen?screen=Support', [false, true], [false, true]],
])('%s, told as secure: %j, is taken as secure: %j', (path, tellings, taken) => {
  const url = `zentavo://wallet/${path}`
  takeTappedLink('zentavo://wallet/bidali', false) // what the case before has left counts no more
  for (const isSecureOrigin of tellings) takeTappedLink(url, isSecureOrigin)
  const links = store.getState().app.pendingDeepLinks.filter((link) => link.url === url)
  expect(links.map((link) => link.isSecureOrigin)).toEqual(taken)
})

test('a short link is followed to the link that it stands for', async () => {
  await startLocalServices()
  takeLink(await createInviteLink('0xfriend'), true)
  await until(() => store.getState().app.pendingDeepLinks.length > 0)
  expect(store.getState().app.pendingDeepLinks).toEqual([
    { url: expect.stringMatching(/\/share\/0xfriend$/), isSecureOrigin: false },
  ])
})

test('claim links that come at once all stay until their own claim has ended', async () => {
  await Promise.all(
    ['a', 'b', 'a', 'c'].map((url) => keepClaimLink({ url, isSecureOrigin: false }))
  )
  const stoppedAtB = runSaga({ onError() {} }, claimWaitingLinks, async (url: string) => {
    if (url === 'b') throw new Error('stopped')
  })
  await expect(stoppedAtB.toPromise()).rejects.toThrow('stopped')
  expect(await claimAll()).toEqual(['b', 'c'])
})

test('a link that got no answer is news again only when it is opened again', async () => {
  const news: boolean[] = []
  const tryOnce = async () => {
    const { length } = news
    const run = runSaga({}, claimWaitingLinks, async (_: string, isNews: boolean) => {
      news.push(isNews)
      throw new NoAnswerToClaim([])
    })
    await until(() => news.length > length)
    run.cancel()
  }
  for (const isOpened of [true, false, true]) {
    if (isOpened) await keepClaimLink({ url: 'a', isSecureOrigin: false })
    await tryOnce()
  }
  expect(news).toEqual([true, false, true])
})

test('only a whole decimal number becomes a number', () => {
  expect(convertQueryToScreenParams('a=10.5&b=0x12ab&c=1inch&d=true&e=')).toEqual({
    a: 10.5,
    b: '0x12ab',
    c: '1inch',
    d: true,
    e: '',
  })
})
