import type { Page } from '@playwright/test'
import { newWallet, PIN } from 'testing/wallet'
import { Person } from './Person'
import { pressUntil, review, search } from './pay'
import { Typist } from './Typist'
import { expect, test } from './test'

/**
 * Presses the browser's own button once for each text, which is what shows next. Unlike `page.goBack()` it passes over
 * what no touch has added to the history. Whatever Playwright does in the page counts as a touch, reading as well, so
 * this asks the browser itself.
 */
async function press(page: Page, button: 'back' | 'forward', ...texts: string[]) {
  const browser = await page.context().newCDPSession(page)
  const read = async () => {
    const expression = 'document.body.innerText'
    return (await browser.send('Runtime.evaluate', { expression })).result.value
  }
  for (const text of texts) {
    await browser.send('Input.dispatchMouseEvent', { type: 'mouseReleased', button, x: 0, y: 0 })
    await expect.poll(read).toContain(text)
  }
  await browser.detach()
}

test('Back, pressed again and again, leads through the first steps and then to the page before', async ({
  page,
  services,
}) => {
  await page.goto(`${services.urls.base}/about/before`)
  const person = new Person(page, 'en-US')
  await person.startCreating()
  await person.press('signInWithEmail.signInAnotherWay')
  await expect(person.button('signInWithEmail.bottomSheet.continue')).toBeInViewport()
  await press(page, 'back', 'Sign in', 'Choose a 6 digit PIN', 'Create new wallet', 'before')
})

test('Back leads from the PIN to what was typed, and on', async ({ wallet: { page } }) => {
  await search(page, (await newWallet()).address)
  await page.getByTestId('SendOrInviteButton').click()
  await review(page, '12.5')
  await pressUntil(page, 'ConfirmButton', 'PincodeDisplay')
  await press(page, 'back', 'The PIN is necessary', 'Enter Amount')
  await expect(page.getByTestId('SendEnterAmount/TokenAmountInput')).toHaveValue('12.5')
  await press(page, 'back', 'Results', 'Send', 'Collectibles')
})

test('it does so for the keyboard, after Forward and after a reload, and leaves the locked app', async ({
  page,
  openWallet,
  services,
}) => {
  await page.goto(`${services.urls.base}/about/before`)
  await openWallet({ state: { app: { requirePinOnAppOpen: true } } })
  const person = new Typist(page, 'en-US')
  const openPhrase = async () => {
    await person.enterPin('confirmPin.title', PIN)
    await person.press('settings')
    await person.press('securityPrivacy')
    await person.press('accountKey')
    await person.reads(person.say('confirmPin.title'))
  }
  await openPhrase()
  await press(page, 'back', 'Change PIN')
  await page.keyboard.press('Escape') // is no touch
  await press(page, 'back', 'Preferences')
  await press(page, 'forward', 'Preferences')
  await press(page, 'back', 'Discover')

  await page.reload()
  await openPhrase()
  await page.reload()
  await person.reads(person.say('confirmPin.title'))
  await press(page, 'back', 'before')
})
