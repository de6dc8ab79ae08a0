import { enterPin, expect, say, test } from './test'

test('a dapp is found, a gift card is paid, and the wallet has its points', async ({
  phone,
  startWithWallet,
  services,
}) => {
  await startWithWallet({ hasFirebase: true })
  await phone.until('directory', async () =>
    JSON.stringify(await phone.storage()).includes('/api/dappList')
  )
  await phone.press('#Tab/Discover')
  await phone.reads('Ravelo')
  await phone.press(say('dappsScreen.exploreAll'))
  await phone.type('#SearchInput', 'áirtme')
  await phone.press('#Dapp/Favorite/gift-cards', 'View Favorites', '#Dapp/gift-cards')

  const charge = { amount: 10, currency: 'CUSD', address: `0x${'ab'.repeat(20)}` }
  const data = JSON.stringify({ method: 'onPaymentRequest', data: charge })
  await phone.fire('RNCWebView', 'topMessage', { url: `${services.urls.base}/gift-cards`, data })
  await phone.press('#ConfirmButton')
  await enterPin(phone)
  await expect.poll(() => JSON.stringify(phone.calls)).toContain('walletApp.paymentSent()')

  await phone.press('#BidaliScreen/Done', say('goBack'), '#PointsDiscoverCard')
  await phone.press(say('points.intro.cta'), '#PointsActivityButton')
  await phone.reads('+20')
})
