import { firebaseService } from 'services/vendors/firebase'
import { control } from 'testing/control'
import { createWallet } from './createWallet'
import { expectStored, readRunningState } from './storage'
import { expect, test } from './test'

test('a notification comes, is dismissed and stays so', async ({ page, wallet: _, services }) => {
  const notify = (body: string) => control(services, '/notifications', { body })
  const { id } = await notify('Fees are lower now')
  await page.getByTestId(`${id}/CallToActions/Not now/Button`).click()
  await expectStored(page, { home: { notifications: { [id]: { dismissed: true } } } })

  await page.reload()
  const later = await notify('Rates are better now')
  await expect(page.getByText('Rates are better now')).toBeVisible()
  await expect(page.getByText('Fees are lower now')).toHaveCount(0)

  // The worker's other tests share these services.
  for (const sent of [id, later.id])
    services.use(firebaseService).write(`notificationsV2/${sent}`, null)

  await page.getByTestId('WalletHome/NotificationBell').click()
  const message = page.getByTestId('NotificationView/clevertap_notification/welcome')
  await message.getByText('Dismiss').click()
  await expect(message).toHaveCount(0)
})

test('an NFT is celebrated, shown among the collectibles, and rewarded at the next start', async ({
  page,
  wallet,
  services,
}) => {
  await control(services, '/nfts', { address: wallet.address })
  await page.reload()
  // A quick thumb: the press comes while the sheet is still rising.
  await page.waitForFunction(() => {
    const buttons = [...document.querySelectorAll<HTMLElement>('[role=dialog] [role=button]')]
    const thanks = buttons.find((button) => button.textContent === 'Thanks!')
    const isInView =
      thanks?.checkVisibility({ visibilityProperty: true }) &&
      thanks.getBoundingClientRect().top < innerHeight
    if (isInView) thanks?.click()
    return isInView
  })
  await page.getByTestId('ConfettiCelebration/Backdrop').click()
  await expectStored(page, { home: { nftCelebration: { status: 'celebrationDisplayed' } } })

  await page.getByTestId('Tab/Wallet').click()
  await page.getByText('Collectibles', { exact: true }).click()
  await page.getByTestId('NftItem').click()
  await expect(page.getByRole('heading', { name: /Sunrise #/ })).toBeVisible()
  await expect(page.getByTestId('NftsInfoCarousel/MainImage/ImagePlaceholder')).toHaveCount(0)
  await expect(page.getByText('Unable to display this NFT')).toHaveCount(0)

  await page.reload()
  await page.getByText('Use reward').click()
  await expectStored(page, { home: { nftCelebration: { status: 'rewardDisplayed' } } })
})

test('an NFT was celebrated, too, for who goes on to something else meanwhile', async ({
  page,
  wallet,
  services,
}) => {
  await control(services, '/nfts', { address: wallet.address })
  await page.reload()
  await page.getByRole('button', { name: 'Thanks!' }).click()
  await page.getByTestId('ConfettiCelebration/Backdrop').waitFor()
  await page.getByTestId('Tab/Wallet').press('Enter') // a tap would only end the celebration
  await expect(page.getByTestId('TotalTokenBalance')).toBeVisible()
  await expectStored(page, { home: { nftCelebration: { status: 'celebrationDisplayed' } } })
})

test('an NFT that comes while the wallet is open is there when the collectibles are next opened', async ({
  page,
  wallet,
  services,
}) => {
  const choose = (tab: string) => page.getByText(tab, { exact: true }).click()
  const send = () => control(services, '/nfts', { address: wallet.address })
  await page.getByTestId('Tab/Wallet').click()
  await choose('Collectibles')
  await expect(page.getByText('Your NFTs will display here')).toBeVisible()

  await page.getByTestId('Tab/Home').click()
  await send()
  await page.getByTestId('Tab/Wallet').click()
  await expect(page.getByTestId('NftItem')).toHaveCount(1)

  await choose('Tokens')
  await send()
  await choose('Collectibles')
  await expect(page.getByTestId('NftItem')).toHaveCount(2)
})

test('a pay link opened before the onboarding opens after it', async ({ page, appUrl }) => {
  await createWallet(
    page,
    `/pay?address=0x${'12'.repeat(20)}&displayName=Corner+Shop`,
    'SendEnterAmount/TokenAmountInput'
  )
  expect(page.url()).toBe(`${appUrl}/`)
  await expectStored(page, { app: { pendingDeepLinks: [] } })
})

test('a claim link opened in another tab reaches the app, and its key no file, log or service', async ({
  page,
  openWallet,
  context,
  services,
  appUrl,
}) => {
  const key = 'ab'.repeat(32)
  const log: string[] = []
  page.on('console', (message) => log.push(message.text()))
  await page.clock.install()
  await openWallet({ funded: false })
  await page.getByTestId('WalletHome').waitFor()

  const otherTab = await context.newPage()
  await otherTab.goto(`/jumpstart/0x${key}/celo-alfajores`)
  await otherTab.getByText('Your wallet is open in another tab').waitFor()
  expect(otherTab.url()).toBe(`${appUrl}/`)
  await otherTab.close()

  const analytics = async () => {
    await page.clock.fastForward(31_000) // events leave twice a minute
    return JSON.stringify(await control(services, '/analytics'))
  }
  await expect.poll(analytics).toContain('"pathStartsWith":"jumpstart"')
  expect(JSON.stringify([await analytics(), await readRunningState(page), log])).not.toContain(key)
})

test('a wallet opened without a network shows its value soon after that is back', async ({
  page,
  openWallet,
}) => {
  const services = /\/(data|api)\//
  await page.route(services, (route) => route.abort('internetdisconnected'))
  await openWallet()
  await page.getByTestId('Tab/Wallet').click()
  await expect(page.getByTestId('TotalTokenBalance')).toHaveText('$-')
  await page.unroute(services)
  await expect(page.getByTestId('TotalTokenBalance')).toHaveText(/\d/)
})

test('the tabs say above their content that the phone is offline', async ({
  page,
  context,
  wallet: _,
}) => {
  const notice = page.getByText('Bad Connection').filter({ visible: true })
  const bar = page.getByTestId('WalletHome/SettingsGearButton').filter({ visible: true })
  for (const [tab, content] of [
    ['Home', 'WalletHome'],
    ['Wallet', 'TotalTokenBalance'],
    ['Discover', 'DiscoverScrollView'],
  ]) {
    await page.getByTestId(`Tab/${tab}`).click()
    await page.getByTestId(content!).waitFor()
    await context.setOffline(true)
    const line = (await notice.boundingBox())!
    const header = (await bar.boundingBox())!
    expect(line.y).toBeGreaterThanOrEqual(header.y + header.height)
    await expect
      .poll(async () => (await page.getByTestId(content!).boundingBox())!.y)
      .toBeGreaterThanOrEqual(line.y + line.height)
    await context.setOffline(false)
    await expect(notice).toHaveCount(0)
  }
})
