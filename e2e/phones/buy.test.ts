import { personaService } from 'services/vendors/persona'
import type { Phone } from './Phone'
import { enterPin, expect, say, test } from './test'

async function askForDollars(phone: Phone) {
  await phone.reads('Payment Received')
  await phone.press('Buy', 'Celo Dollar')
  await phone.type('#FiatExchangeInput', '50')
  await phone.press('#FiatExchangeNextButton')
}

test("a purchase leads to its provider's page, and the provider's link back", async ({
  phone,
  startWithWallet,
}) => {
  await startWithWallet({ hasFirebase: true })
  await askForDollars(phone)
  await phone.press('#Card/provider-1')
  expect(await phone.called('Linking.openURL')).toEqual([
    expect.stringContaining('/providers/payments/new'),
  ])

  await phone.press('#Card/provider-0')
  await phone.reads('$48.00')
  await phone.openLink('zentavo://wallet/cash-in-success/cardshop')
  await phone.reads(/^Cardshop is processing your order/)
  await phone.press(say('continue'))
})

test('a bank has Persona check who the buyer is', async ({ phone, startWithWallet, services }) => {
  const { address } = await startWithWallet({ hasFirebase: true })
  const referenceId = address.toLowerCase()
  await askForDollars(phone)
  await phone.press('#image-Harbor Bank')
  await enterPin(phone)
  await phone.press('#checkbox', '#PersonaButton')
  expect(await phone.called('Persona.startInquiry')).toMatchObject([
    {
      templateId: 'itmpl_local',
      referenceId,
      environment: 'sandbox',
      iosTheme: { primaryColor: '#1AB775' },
    },
  ])

  services.use(personaService).statuses.set(referenceId, 'completed')
  await phone.command('endInquiry', 'completed')
  await phone.press('#continueButton')
  await phone.reads(say('fiatDetailsScreen.submitAndContinue'))
})
