import { control } from 'testing/control'
import { chainOf } from '../chain'
import { enterPin, expect, say, test } from './test'

test('a link pays a wallet without gas, once; then the wallet makes one', async ({
  phone,
  startWithWallet,
  services,
}) => {
  const { link, key } = await control(services, '/claimLinks', { amount: '7.5' })
  const { address } = await startWithWallet({ funded: false, url: link })
  await phone.reads(say('feedItemJumpstartReceivedSubtitle'))
  expect(await chainOf(services, 'celo-alfajores', address).balance('cUSD')).toBe(7.5)

  // Who opens it again has the money, so there is nothing to complain of.
  await phone.openLink(link)
  const isClaiming = async () => (await phone.read()).includes(say('jumpstartStatus.loading.title'))
  await phone.until('claim', isClaiming)
  await phone.until('end of the claim', async () => !(await isClaiming()))
  expect(await phone.read()).not.toContain(say('jumpstartStatus.error.title'))

  await phone.press('#Tab/Wallet', '7.50 cUSD', '#TokenDetails/Action/Send')
  await phone.press('#SelectRecipient/Jumpstart', '#JumpstartEnterAmount/haveFundsButton')
  await phone.type('#SendEnterAmount/TokenAmountInput', '2')
  await phone.press('#SendEnterAmount/ReviewButton', '#JumpstartSendConfirmation/ConfirmButton')
  await enterPin(phone)
  await phone.press('#JumpstartShareLink/LiveLink/Copy')
  await phone.until('copied link', async () => !!(await phone.storage()).clipboard?.text)
  const { clipboard, ...stored } = await phone.storage()
  const [, ownKey] = /jumpstart%2F0x([\da-f]{64})%2Fcelo%2Dalfajores/.exec(`${clipboard?.text}`)!

  const kept = JSON.stringify([stored, phone.log])
  for (const secret of [key.slice(2), ownKey]) expect(kept).not.toContain(secret)
})
