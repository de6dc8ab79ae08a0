import { enterPin, say, test } from './test'

test('a token is swapped for another', async ({ phone, startWithWallet }) => {
  // These phones have no Firebase, whose remote configuration switches swapping on.
  await startWithWallet({ state: { app: { showSwapMenuInDrawerMenu: true } } })
  await phone.press('#Tab/Wallet', '100.00 cUSD', '#TokenDetails/Action/Swap')
  await phone.type('#SwapScreen/From/Input', '11')
  await phone.press('#SwapScreen/To/Token')
  await phone.type('#SearchInput', 'cEUR')
  await phone.closeKeyboard()
  await phone.press('Celo Euro')
  await phone.reads(/1 cUSD ≈ 0\.90859 cEUR/)
  await phone.press(say('swapScreen.confirmSwap'))
  await enterPin(phone)
  await phone.reads('cUSD to cEUR')
  await phone.press('#Tab/Wallet')
  await phone.reads('59.99 cEUR')
})
