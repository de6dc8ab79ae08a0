import type { Page } from '@playwright/test'
import { expectStored } from './storage'
import { expect, test } from './test'

/** Keeps the app's code away until the function that this gives is called. */
async function holdApp(page: Page) {
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  await page.route('**/web/index-*.js', async (route) => {
    await held
    await route.continue()
  })
  return letGo
}

test('the welcome screen is there before the app, and takes taps', async ({ page }) => {
  const loadApp = await holdApp(page)
  await page.goto('/', { waitUntil: 'commit' })
  const button = page.getByTestId('CreateAccountButton')
  const place = await button.boundingBox()
  await button.click()
  loadApp()
  await expect(page.getByText('Terms and Conditions', { exact: true })).toBeVisible()

  await page.reload()
  await expect(page.locator('#welcome')).toHaveCount(0)
  expect(await button.boundingBox()).toEqual(place)
})

test('a file of the app that does not arrive is asked for again', async ({ page }) => {
  await page.route('**/web/index-*.2.js', (route) => route.abort(), { times: 1 })
  await page.goto('/')
  await page.waitForEvent('framenavigated')
  await page.getByText('Create new wallet').click()
  await expect(page.getByText('Terms and Conditions', { exact: true })).toBeVisible()
})

test('it speaks the language that was chosen', async ({ page }) => {
  await page.goto('/')
  await page.getByText('English').click()
  await page.getByText('Español').click()
  await expect(page.getByText('Crear una wallet nueva')).toBeVisible()
  await expect(page.locator('html')).toHaveAttribute('lang', 'es-419')
  await expectStored(page, { i18n: { language: 'es-419' } })
  await holdApp(page)
  await page.reload({ waitUntil: 'commit' })
  await expect(page.getByText('Crear una wallet nueva')).toBeVisible()
})

test('whoever has a wallet never sees it', async ({ page, openWallet }) => {
  await openWallet()
  await page.addInitScript(() => {
    new MutationObserver(() => {
      if (document.getElementById('welcome')) document.title = 'Welcome'
    }).observe(document, { childList: true, subtree: true })
  })
  await page.reload()
  await expect(page.getByTestId('Tab/Wallet')).toBeVisible()
  expect(await page.title()).toBe('Zentavo')
})

test('nor does anyone whose state an earlier version left in the old place', async ({ page }) => {
  await page.addInitScript(() =>
    localStorage.setItem('persist:root', JSON.stringify({ account: { acceptedTerms: true } }))
  )
  // The page asks for the one or the other, before the app has started.
  const first = page.waitForRequest(/\/(Welcome|TabNavigator)-/)
  await page.goto('/')
  expect((await first).url()).toContain('TabNavigator')
})
