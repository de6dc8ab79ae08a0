import type { Page } from '@playwright/test'
import { control } from 'testing/control'
import { chainOf } from './chain'
import { keepPressing } from './pay'
import { givePin, pressUntilPinIsAsked, refusePin } from './pin'
import { expect, test } from './test'

const CELO = 'celo-alfajores'
const BASE = 'base-sepolia'

const confirmButton = (page: Page) => page.getByTestId('SwapScreen/Confirm')
const shown = (page: Page, text: string) => page.getByText(text).filter({ visible: true }).first()

/** Walks from a token's page to a quote. Gives the amount that the quote promises. */
async function askForQuote(page: Page, holding: string, amount: string, buy: string, on: string) {
  await page.getByTestId('Tab/Wallet').click()
  await shown(page, holding).click()
  await page.getByTestId('TokenDetails/Action/Swap').click()
  await page.getByTestId('SwapScreen/From/Input').fill(amount)
  await page.getByTestId('SwapScreen/To/Token').click()
  await page.getByPlaceholder('Search').filter({ visible: true }).fill(buy)
  await page.getByTestId('TokenBottomSheet').getByText(on).filter({ visible: true }).click()
  await expect(confirmButton(page)).toBeEnabled()
  return Number(await page.getByTestId('SwapScreen/To/Input').inputValue())
}

async function confirm(page: Page) {
  await confirmButton(page).click()
  await givePin(page)
  await expect(page.getByTestId('SwapScreen')).toBeHidden()
}

test.afterEach(({ services }) => control(services, '/exchange', { state: 'open' }))

test('a token is approved for the amount and swapped, after a cancelled PIN', async ({
  wallet: { page, address },
  services,
}) => {
  const chain = chainOf(services, CELO, address)
  const promised = await askForQuote(page, '100.00 cUSD', '11', 'cEUR', 'Celo Euro')
  await confirmButton(page).click()
  await refusePin(page)
  await expect(confirmButton(page)).toBeEnabled()
  await expect(page.getByText('Something went wrong')).toBeHidden()
  expect(await chain.sent()).toBe(0)

  await pressUntilPinIsAsked(confirmButton(page))
  await givePin(page)
  await expect.poll(() => chain.balance('cEUR')).toBeCloseTo(50 + promised, 10)
  expect(await chain.balance('cUSD')).toBe(89)
  expect(await chain.sent()).toBe(2)
  expect(await chain.allowance('cUSD')).toBe(0n)
  await expect(shown(page, 'cUSD to cEUR')).toBeVisible()
})

test('a native coin needs no approval, and is swapped once however often one presses', async ({
  wallet: { page, address },
  services,
}) => {
  const chain = chainOf(services, CELO, address)
  const promised = await askForQuote(page, '20.00 CELO', '4', 'cUSD', 'Celo Dollar')
  await keepPressing(page, 'SwapScreen/Confirm')
  await givePin(page)
  await expect(page.getByTestId('SwapScreen')).toBeHidden({ timeout: 30_000 })
  await expect.poll(() => chain.balance('cUSD')).toBeCloseTo(100 + promised, 10)
  expect(await chain.sent()).toBe(1)
})

test('across networks it is pending until the other side has paid', async ({
  wallet: { page, address },
  services,
}) => {
  const base = chainOf(services, BASE, address)
  await control(services, '/exchange', { payoutDelay: 600_000 })
  const promised = await askForQuote(page, '100.00 cUSD', '10', 'USDC', 'Base')
  await expect(page.getByText('≈ 10 min')).toBeVisible()
  await confirm(page)
  await expect.poll(() => chainOf(services, CELO, address).balance('cUSD')).toBe(90)
  await expect(shown(page, 'Cross-chain')).toBeVisible()
  const spinner = page.getByTestId('GreenLoadingSpinner')
  // The approval's spinner goes, the swap's stays.
  await expect(spinner).toHaveCount(1)
  expect(await base.balance('USDC')).toBe(100)

  await control(services, '/exchange', { payoutDelay: 0 })
  await expect.poll(() => base.balance('USDC')).toBeCloseTo(100 + promised, 5)
  await expect(spinner).toHaveCount(0, { timeout: 40_000 })
  await shown(page, 'Cross-chain').click()
  await expect(shown(page, 'Completed')).toBeVisible()
})

test('a swap that reverts takes nothing and shows as failed', async ({
  wallet: { page, address },
  services,
}) => {
  await askForQuote(page, '100.00 cUSD', '10', 'cEUR', 'Celo Euro')
  await control(services, '/exchange', { state: 'closed' })
  await confirm(page)
  await page.getByTestId('FailedTransactionAlert').waitFor()
  await shown(page, 'cUSD to cEUR').click()
  await expect(shown(page, 'Failed')).toBeVisible()
  expect(await chainOf(services, CELO, address).balance('cUSD')).toBe(100)
})

test('whether to buy a token without a price is asked above the open picker', async ({
  page,
  openWallet,
}) => {
  await page.route('**/tokensInfo', async (route) => {
    const tokens = await (await route.fetch()).json()
    for (const token of Object.values<{ symbol: string; priceUsd?: string }>(tokens)) {
      if (token.symbol === 'cEUR') token.priceUsd = 'NaN'
    }
    await route.fulfill({ json: tokens })
  })
  await openWallet()
  await page.getByTestId('Tab/Wallet').click()
  await shown(page, '100.00 cUSD').click()
  await page.getByTestId('TokenDetails/Action/Swap').click()
  const choice = page
    .getByTestId('TokenBottomSheet')
    .getByText('Celo Euro')
    .filter({ visible: true })
  await page.getByTestId('SwapScreen/To/Token').click()
  await choice.click()
  await page.getByText('Cancel', { exact: true }).click()
  await choice.click()
  await page.getByText('I understand').click()
  await expect(choice).toBeHidden()
  await expect(page.getByTestId('SwapScreen/To/Token')).toContainText('cEUR')
})
