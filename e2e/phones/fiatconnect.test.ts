import { control } from 'testing/control'
import { fiatConnectProviderService } from '../../services/fiatconnect/providerService'
import { chainOf } from '../chain'
import { enterPin, expect, say, test } from './test'

test('the message that a bank has approved the user leads to a transfer out', async ({
  phone,
  startWithWallet,
  services,
  onlooker,
}) => {
  const { address } = await startWithWallet({ hasFirebase: true })
  await control(services, '/kyc', { address, persona: 'completed', outcome: 'KycPending' })
  await phone.press('Withdraw', '#cashOut', 'Celo Dollar')
  await phone.type('#FiatExchangeInput', '20')
  await phone.press('#FiatExchangeNextButton', '#image-Harbor Bank')
  await enterPin(phone)
  await phone.reads('#step-one-grey')
  await phone.press('#continueButton')
  await phone.type('#input-institutionName', 'First Bank')
  await phone.type('#input-accountNumber', '12-34')
  await phone.sees('#errorMessage-accountNumber')
  await phone.type('#input-accountNumber', '0123456789')
  await phone.press(say('fiatDetailsScreen.submitAndContinue'), '#closeButton')
  await phone.reads('#Tab/Wallet')

  // A bank that refuses the user leaves other ways, among them one that asks for no identity.
  await control(services, '/kyc', { address, outcome: 'KycDenied' })
  await phone.press('Withdraw', '#cashOut', 'Celo Dollar')
  await phone.type('#FiatExchangeInput', '20')
  await phone.press('#FiatExchangeNextButton')
  await phone.reads(say('fiatConnectKycStatusScreen.denied.retryable.title'))
  await control(services, '/kyc', { address, outcome: 'KycExpired' })
  await phone.press('#switchButton', '#image-Harbor Bank')
  await phone.reads(say('fiatConnectKycStatusScreen.expired.title'))
  await onlooker.inspect(phone, 'expired')
  await phone.press('#switchButton', '#image-Pocket Money')
  await phone.until('account to link', async () => {
    return (await phone.route()) === 'FiatConnectLinkAccount'
  })
  await onlooker.inspect(phone, 'link')

  await control(services, '/kyc', { address, outcome: 'KycApproved' })
  const about = { providerId: 'harbor', kycSchema: 'PersonalDataAndDocuments' }
  await phone.command('tapPush', { data: { type: 'FIAT_CONNECT_KYC_APPROVED', ...about } })
  await phone.reads('First Bank (...6789)')
  await phone.press('#submitButton')
  await phone.reads(say('fiatConnectStatusScreen.success.title'))

  const [sale] = await services.use(fiatConnectProviderService).listTransfers(address)
  const provider = chainOf(services, 'celo-alfajores', sale!.transferAddress)
  await expect.poll(() => provider.balance('cUSD')).toBe(20)
})
