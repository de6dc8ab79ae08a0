import { expect, test } from './test'

const field = '#SendSelectRecipientSearchInput'
const list = '#SelectRecipient/RecentRecipientPicker'
const wide = { position: 'absolute', top: 0, left: -200, width: 600, height: 80 }

test('what no finger reaches fails a test', async ({ phone, window, startWithWallet }) => {
  await startWithWallet()
  await phone.press('#Tab/Wallet', '#Tab/Home')
  phone.patience = 5000

  const faults = [
    ['#Tab/Home', wide, /"#Tab\/Wallet": .*Home.* lies over it/],
    ['#Tab/Wallet', { transform: [{ translateX: 400 }] }, /it lies outside the window/],
    ['#Tab/Wallet', { maxHeight: 0, minHeight: 0, padding: 0 }, /it has no size/],
  ] as const
  for (const [name, style, message] of faults) {
    await phone.command('restyle', name, style)
    await expect(phone.press('#Tab/Wallet')).rejects.toThrow(message)
    await phone.command('restyle', name, {})
  }
  await phone.press('#HomeActionTouchable-Send')

  await phone.reads(field)
  await phone.command('restyle', list, { display: 'none' })
  const top = (window?.height ?? 844) - 200
  await phone.command('restyle', field, { position: 'absolute', top, left: 0, width: 300 })
  await expect(phone.type(field, 'Ana')).rejects.toThrow(/the keyboard lies over it/)
  await phone.closeKeyboard()
  await phone.command('restyle', field, {})
  await phone.type(field, 'Ana')
})
