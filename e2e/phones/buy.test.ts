import { expect, say, test } from './test'

test("a purchase leads to its provider's page, and the provider's link back", async ({
  phone,
  startWithWallet,
}) => {
  await startWithWallet({ hasFirebase: true })
  await phone.reads('Payment Received')
  await phone.press('Buy', 'Celo Dollar')
  await phone.type('#FiatExchangeInput', '50')
  await phone.press('#FiatExchangeNextButton', '#Card/provider-1')
  expect(await phone.called('Linking.openURL')).toEqual([
    expect.stringContaining('/providers/payments/new'),
  ])

  await phone.press('#Card/provider-0')
  await phone.reads('$48.00')
  await phone.openLink('zentavo://wallet/cash-in-success/cardshop')
  await phone.reads(/^Cardshop is processing your order/)
  await phone.press(say('continue'))
})
