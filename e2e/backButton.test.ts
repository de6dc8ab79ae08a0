import type { Page } from '@playwright/test'
import { newWallet, PIN } from 'testing/wallet'
import { Person } from './Person'
import { pressUntil, review, search } from './pay'
import { connectSignatureLab } from './signatureLab'
import { Typist } from './Typist'
import { expect, test } from './test'

/**
 * Presses the browser's own button once for each text, which is what shows next. Unlike `page.goBack()` it passes over
 * what no touch has added to the history. Whatever Playwright does in the page counts as a touch, reading as well, so
 * this asks the browser itself.
 */
async function press(page: Page, button: 'back' | 'forward', ...texts: string[]) {
  const browser = await page.context().newCDPSession(page)
  const read = () =>
    browser.send('Runtime.evaluate', { expression: 'document.body.innerText' }).then(
      ({ result }) => result.value,
      () => '' // one page is going, the next not there yet
    )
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
  // As a browser's extension does.
  await page.evaluate(() => {
    const frame = document.createElement('iframe')
    frame.hidden = true
    document.documentElement.append(frame)
  })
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

test("Back cancels a gift card's review, and the shop stays where it was", async ({
  wallet: { page },
}) => {
  // More presses than the history takes of the wallet alone.
  for (let times = 0; times < 6; times++) {
    for (const tab of ['Wallet', 'Discover']) await page.getByTestId(`Tab/${tab}`).click()
  }
  await page.getByText('Gift Cards', { exact: true }).click()
  const shop = page.frameLocator('iframe')
  await shop.getByText('You have 100').waitFor()
  await shop.locator('body').evaluate(() => location.assign(`${location.href}&brand=1`))
  await expect.poll(() => shop.locator('body').evaluate(() => location.search)).toMatch('brand=1')
  await shop.getByRole('button', { name: 'Groceries' }).click()
  await page.getByTestId('ConfirmButton').waitFor()
  await press(page, 'back', 'Bidali')
  await expect(shop.getByText('Cancelled')).toBeVisible()
})

test('Back leads from what lies over a page in the wallet to that page, through its links and on', async ({
  page,
  openWallet,
  services,
}) => {
  await page.goto(`${services.urls.base}/about/before`)
  await openWallet()
  await page.getByTestId('Tab/Wallet').click()
  await page.getByTestId('TokenBalanceItem').filter({ hasText: 'Celo native asset' }).click()
  await page.getByTestId('TokenDetails/LearnMore').click()
  const opened = page.frameLocator('iframe')
  const heading = opened.getByRole('heading')
  const follow = (href: string) =>
    opened.locator('body').evaluate((_, url) => location.assign(url), href)
  for (const topic of ['one', 'two']) {
    await follow(`/about/${topic}`)
    await expect(heading).toHaveText(topic)
  }

  const { address } = await newWallet()
  await follow(`zentavo://wallet/pay?address=${address}&displayName=Shop`)
  const amount = page.getByTestId('SendEnterAmount/TokenAmountInput')
  await amount.fill('12.5')
  const tokens = page.getByText('Select a Token')
  for (let times = 0; times < 3; times++) {
    await page.getByTestId('SendEnterAmount/TokenSelect').click()
    await expect(tokens).toBeInViewport()
    await press(page, 'back', 'Enter Amount')
    await expect(tokens).not.toBeInViewport()
    await expect(amount).toHaveValue('12.5')
  }
  await press(page, 'back', 'two')

  const more = page.getByTestId('WebView/OpenExternal')
  await page.getByTestId('WebViewScreen/More').click()
  await expect(more).toBeInViewport()
  await press(page, 'back', 'two')
  await expect(more).not.toBeInViewport()
  await press(page, 'back', 'one')
  for (const [button, title] of [
    ['GoBack', 'CELO'],
    ['GoForward', 'one'],
    ['GoForward', 'two'],
  ]) {
    await page.getByTestId(`WebViewScreen/${button}`).click()
    await expect(heading).toHaveText(title!)
  }
  await page.getByTestId('WebViewScreen/Close').click()
  await press(page, 'back', 'My Wallet', 'Recent', 'before')
})

test("Back refuses a dapp's request over its page, which stays where it was", async ({
  wallet: { page },
}) => {
  test.slow()
  const dapp = await connectSignatureLab(page)
  await dapp.locator('body').evaluate(() => location.assign('#sign'))
  await dapp.getByRole('button', { name: 'Sign a message' }).click()
  const request = page.getByText(/^Zentavo is not affiliated with this dapp/)
  await expect(request).toBeInViewport()
  await press(page, 'back', 'Signature Lab')
  await expect(request).not.toBeInViewport()
  expect(await dapp.locator('body').evaluate(() => location.hash)).toBe('#sign')
})
