import { control } from 'testing/control'
import { enterPin, say, test } from './test'

test('a reward is claimed through a hooks service that is being previewed', async ({
  phone,
  startWithWallet,
  services,
}) => {
  const { address } = await startWithWallet()
  await control(services, '/pools/reward', { address, appId: 'orchard', amount: '2.5' })
  await phone.press('#Tab/Wallet')
  const hooksApiUrl = encodeURIComponent(`${services.urls.api}/hooks-api`)
  await phone.openLink(`zentavo://wallet/hooks/enablePreview?hooksApiUrl=${hooksApiUrl}`)
  await phone.until('dialog', () => phone.command('answerAlert', say('hooksPreview.modal.confirm')))
  await phone.reads(say('hooksPreview.bannerTitle'))

  await phone.press(say('assets.claimRewards'))
  await phone.reads('2.50 CELO')
  await phone.press('#DappShortcutsRewards/ClaimButton', '#DappShortcutTransactionRequest/Allow')
  await enterPin(phone)
  await phone.reads(say('dappShortcuts.claimRewardsScreen.claimedLabel'))
})
