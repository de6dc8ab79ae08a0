import type { Page } from '@playwright/test'
import { ESCROW } from 'services/api/claimLinks'
import { control } from 'testing/control'
import { chainOf } from './chain'
import { createWallet } from './createWallet'
import { openTokens, pressUntil, shown } from './pay'
import { givePin, pressUntilPinIsAsked, refusePin } from './pin'
import { expectPointsHistory } from './points'
import { readRunningState } from './storage'
import { expect, test } from './test'

const CELO = 'celo-alfajores'

/** Walks from the recipient screen to the confirmation. */
async function reviewLink(page: Page, amount: string, symbol: string) {
  await openTokens(page)
  await page.getByTestId('TokenBalanceItem').filter({ hasText: 'Celo Dollar' }).click()
  await page.getByTestId('TokenDetails/Action/Send').click()
  await page.getByTestId('SelectRecipient/Jumpstart').click()
  await page.getByTestId('JumpstartEnterAmount/haveFundsButton').click()
  await page.getByTestId('SendEnterAmount/TokenSelect').click()
  await shown(page, 'TokenBottomSheet').getByText(symbol).click()
  await page.getByTestId('SendEnterAmount/TokenAmountInput').fill(amount)
  await pressUntil(page, 'SendEnterAmount/ReviewButton', 'JumpstartSendConfirmation/ConfirmButton')
}

async function confirmLink(page: Page) {
  await pressUntilPinIsAsked(page.getByTestId('JumpstartSendConfirmation/ConfirmButton'))
  await givePin(page)
  // This browser has no share sheet, so the message is copied.
  await page.getByRole('button', { name: 'Show QR Code', exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Share Link' }).click()
  await page.getByText('Live Link copied').waitFor()
  const message = await page.evaluate(() => navigator.clipboard.readText())
  await page.getByTestId('JumpstartShareLink/CloseButton').click()
  await page.getByText('Go Home').click()
  return /http\S+$/.exec(message)![0]
}

const linkRow = (page: Page, subtitle: string) =>
  shown(page, 'TransferFeedItem').filter({ hasText: 'Live Link' }).filter({ hasText: subtitle })

test('a link is made, waits through a restart for a new wallet, and pays once', async ({
  page,
  openWallet,
  browser,
  services,
  appUrl,
  secrets,
}) => {
  // In developer mode every action is logged.
  await openWallet({ state: { account: { devModeActive: true } } })
  await reviewLink(page, '12.5', 'Celo Dollar')
  const link = await confirmLink(page)
  // The friend's browser asks for the link itself, and for where it leads.
  const opening = /\/\?link=|\/jumpstart\/0x\w+\/celo-alfajores$/
  secrets.keep('the link key', /0x[\da-f]{64}/.exec(link)![0], opening)

  const profile = await browser.newContext()
  const friend = await profile.newPage()
  secrets.watch(profile)
  await friend.goto(link)
  await friend.getByText('Create new wallet').click()
  await friend.getByText('Accept', { exact: true }).waitFor()
  expect(friend.url()).toBe(`${appUrl}/`)
  await createWallet(friend)
  await expect(linkRow(friend, 'Funds received')).toContainText('12.50 cUSD')
  const { account } = JSON.parse(await readRunningState(friend)).web3
  // The local faucet gives every new wallet 100.
  await expect.poll(() => chainOf(services, CELO, account).balance('cUSD')).toBe(112.5)
  await friend.getByTestId('Tab/Wallet').click()
  await friend.getByText('112.50 cUSD').waitFor()

  await page.goto(link)
  await page.getByText('The link has already been claimed').waitFor()
  await page.getByRole('button', { name: 'Dismiss' }).click()
  await linkRow(page, 'Invitation').click()
  await expect(page.getByTestId('JumpstartContent/ReclaimButton')).toHaveText('Claimed')

  expect(await secrets.leaks()).toEqual([])
  await profile.close()
})

test('a link that nobody claimed is taken back, after a cancelled PIN', async ({
  wallet: { page },
  services,
}) => {
  const inEscrow = () => chainOf(services, CELO, ESCROW).balance('CELO')
  const before = await inEscrow()
  await reviewLink(page, '3', 'Celo native asset')
  await page.getByTestId('JumpstartSendConfirmation/ConfirmButton').click()
  await refusePin(page)
  await expect(page.getByText('Unable to create link')).toHaveCount(0)
  await confirmLink(page)
  expect(await inEscrow()).toBe(before + 3)

  // A new start, so that the PIN is asked for while the sheet is open.
  await linkRow(page, 'Invitation').waitFor()
  await page.reload()
  await linkRow(page, 'Invitation').click()
  await page.getByTestId('JumpstartContent/ReclaimButton').click()
  await page.getByTestId('ReclaimBottomSheet').getByRole('button', { name: 'Confirm' }).click()
  await givePin(page)
  await expect(page.getByTestId('JumpstartContent/ReclaimButton')).toHaveText('Reclaimed')
  expect(await inEscrow()).toBe(before)
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(linkRow(page, 'Funds received')).toContainText('3.00 CELO')

  await page.reload()
  await linkRow(page, 'Invitation').click()
  await expect(page.getByTestId('JumpstartContent/ReclaimButton')).toHaveText('Reclaimed')
  await page.getByRole('button', { name: 'Back' }).click()
  await expectPointsHistory(page, 60, [/CELO.*\+40/, /Wallet holder.*\+20/])
})

test("an NFT's row in the feed has its picture, and leads to its video", async ({
  wallet: { page, address },
  services,
}) => {
  await control(services, '/nfts', { address, networkId: 'base-sepolia' })
  await page.reload()
  const row = shown(page, 'NftFeedItem')
  await expect(row.locator('img[src$="/picture"]')).toHaveJSProperty('naturalWidth', 600)
  await row.click()
  await page.getByRole('heading', { name: /Daybreak #/ }).waitFor()
  await page.waitForFunction(() => document.querySelector('video')?.currentTime)
  await expect(page.locator('video')).toHaveJSProperty('clientWidth', page.viewportSize()!.width)
})
