import { expect, say, test } from './test'

test("Android's Back leads from each tab to Home, and from there out of the app", async ({
  phone,
  platform,
  startWithWallet,
}) => {
  test.skip(platform === 'ios', 'iPhones have no such button')
  await startWithWallet()
  const goHome = async () => {
    await phone.back()
    await phone.until('Home', async () => (await phone.route()) === 'TabHome')
  }
  for (const tab of ['#Tab/Discover', '#Tab/Wallet']) {
    await phone.press(tab)
    await goHome()
  }
  // This opens the tabs anew, with the wallet's first.
  await phone.press(say('homeActions.withdraw'), '#ViewBalances', '20.00 CELO')
  await phone.press(say('goBack'))
  await goHome()

  await phone.back()
  await phone.called('Android.invokeDefaultBackPressHandler')
  expect(await phone.route()).toBe('TabHome')
})
