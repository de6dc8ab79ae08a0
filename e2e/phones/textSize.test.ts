import type { Phone } from './Phone'
import { expect, say, test } from './test'

async function heightOf(phone: Phone, words: string) {
  const views = await phone.views()
  return views.find(({ children: [first] }) => first?.props.text === words)!.frame.height
}

test('with the largest letters that phones offer, a line is twice as high as usual', async ({
  phone,
  startWithWallet,
}) => {
  const window = { width: 390, height: 844 }
  await startWithWallet({ window })
  await phone.press(say('settings'))
  await phone.reads(say('help'))
  const usual = await heightOf(phone, say('help'))
  await phone.restart({ window: { ...window, fontScale: 3 } })
  await phone.press(say('settings'))
  await phone.reads(say('help'))
  expect(await heightOf(phone, say('help'))).toBeCloseTo(2 * usual, 0)
})
