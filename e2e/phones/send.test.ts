import { newWallet } from 'testing/wallet'
import { enterPin, expect, say, test } from './test'

test('a payment goes to an address and shows in the feed', async ({ phone, startWithWallet }) => {
  const { address } = await newWallet()
  await startWithWallet()
  await phone.press('#Tab/Wallet', '100.00 cUSD', '#TokenDetails/Action/Send')
  await phone.type('#SendSelectRecipientSearchInput', address)
  await phone.press('#RecipientItem', '#SendOrInviteButton')
  await phone.type('#SendEnterAmount/TokenAmountInput', '12.5')
  await phone.press('#SendEnterAmount/ReviewButton', '#ConfirmButton')
  await enterPin(phone)
  await phone.reads(/-.*12\.50/)
  await phone.press('#Tab/Wallet')
  await phone.reads('87.50 cUSD')
})

test('a scanned pay link leads to the review', async ({ phone, startWithWallet }) => {
  const { address } = await newWallet()
  await startWithWallet()
  await phone.press('#Tab/Wallet')
  await phone.reads('100.00 cUSD')
  await phone.press(say('scanCode'))
  await phone.reads('#CameraView')
  const data = `zentavo://wallet/pay?address=${address}&displayName=Zo%C3%AB+M&amount=2`
  await phone.fire('#CameraView', 'topBarcodeScanned', { type: 'qr', data })
  await phone.reads('Zoë M')
  await phone.reads('2.00 cUSD')
})

test('a pay link opens the locked app: first the PIN, then the amount', async ({
  phone,
  startWithWallet,
}) => {
  const { address } = await newWallet()
  const url = `zentavo://wallet/pay?address=${address}`
  await startWithWallet({ url, state: { app: { requirePinOnAppOpen: true } } })
  const field = 'SendEnterAmount/TokenAmountInput'
  // The field is covered by the lock, but it is there and wants the keyboard.
  await phone.until('field under the lock', async () =>
    JSON.stringify(await phone.command('tree')).includes(field)
  )
  await enterPin(phone)
  await phone.type(`#${field}`, '0.01')
  await phone.press('#SendEnterAmount/ReviewButton')
  await phone.reads('0.01 ETH')
})

test('a pay link counts once, also on Android, which tells it to each new activity', async ({
  phone,
  startWithWallet,
}) => {
  const { address } = await newWallet()
  const url = `zentavo://wallet/pay?address=${address}&displayName=Zo%C3%AB+M&amount=2`
  const logged = url.replace('Zo%C3%AB+M', '')
  await startWithWallet({ url })
  await phone.reads('2.00 cUSD')
  if (phone.platform === 'android') await phone.replaceActivity()
  else await phone.press(say('goBack'))
  await phone.press('#Tab/Wallet')
  await phone.reads('100.00 cUSD')
  expect(phone.followedLinks()).toEqual([logged])
  if (phone.platform === 'ios') return

  await phone.replaceActivity(url)
  await phone.reads('2.00 cUSD')
  expect(phone.followedLinks()).toEqual([logged, logged])
})
