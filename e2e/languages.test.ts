import { newWallet } from 'testing/wallet'
import { cutTexts } from './cutTexts'
import { Person } from './Person'
import { expectStored } from './storage'
import { expect, test } from './test'
import { textsIn } from './texts'

/** Reads the whole screen before acting on it. */
class Reader extends Person {
  async look() {
    await expect.poll(() => cutTexts(this.page)).toEqual([])
  }

  press = async (key: string) => {
    await this.button(key).click({ trial: true })
    await this.look()
    await this.button(key).click()
  }

  async enterPin(titleKey: string, pin: string) {
    await this.reads(this.say(titleKey))
    await this.look()
    await super.enterPin(titleKey, pin)
  }
}

for (const language of process.env.LANGS?.split(',') ?? ['de', 'ru-RU', 'th-TH']) {
  test.describe(`on a narrow phone set to ${language}`, () => {
    test.use({ locale: language, viewport: { width: 320, height: 568 } })

    test('no text of a first wallet and its settings is cut', async ({ page }) => {
      test.slow()
      const person = new Reader(page, language)
      const phrase = await person.createWallet()
      await expect(page.locator('html')).toHaveAttribute('lang', language)
      await page.getByText(/cUSD$/).first().waitFor()
      await person.look()
      await page.getByText(/cUSD$/).first().click()
      await person.back()
      await person.press('settings')
      for (const submenu of ['preferences', 'help', 'legal']) {
        await person.press(submenu)
        await person.back()
      }
      await person.press('securityPrivacy')
      await person.startPhraseBackup()
      await person.passQuiz(phrase)
      await person.reads(person.say('backupComplete.2'))
      await person.look()
    })

    test('nor one of restoring', async ({ page }) => {
      const person = new Reader(page, language)
      await page.goto('/')
      await person.startRestoring()
      await person.restore((await newWallet()).phrase)
      await person.press('importExistingKey.emptyWalletDialog.action')
    })
  })
}

test.describe('on a device set to Brazilian Portuguese', () => {
  test.use({ locale: 'pt-BR' })

  test('only the chosen languages load', async ({ page }) => {
    const scripts: string[] = []
    page.on('request', (request) => {
      scripts.push(...(/\/web\/([a-z]{2}-\w{2,3})-\w{12}\.js/.exec(request.url())?.slice(1) ?? []))
    })
    await page.goto('/')
    await page.getByText('Português').click()
    await expect(page.getByRole('radio')).toHaveCount(13)
    await page.getByText('简体中文').click()
    await expect(page.getByText(textsIn('zh-CN')('welcome.createNewWallet'))).toBeVisible()
    expect([...new Set(scripts)].sort()).toEqual(['en-US', 'pt-BR', 'zh-CN'])
  })
})

test('a corrected text shows at once, and after a restart without the distribution', async ({
  page,
  services,
  openWallet,
}) => {
  const say = textsIn('uk-UA')
  const texts = { bottomTabsNavigator: { wallet: { tabName: 'Мої гроші' } }, settings: '' }
  await fetch(`${services.urls.test}/texts`, {
    method: 'POST',
    body: JSON.stringify({ language: 'uk-UA', texts }),
  })
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  await page.route('**/crowdin/**', async (route) => {
    await held
    await route.continue()
  })
  await openWallet({ funded: false, state: { i18n: { language: 'uk-UA' } } })
  const tab = page.getByTestId('Tab/Wallet')
  await expect(tab).toContainText(say('bottomTabsNavigator.wallet.tabName'))
  letGo()
  await expect(tab).toContainText('Мої гроші')

  await expectStored(page, { i18n: { otaTranslationsLanguage: 'uk-UA' } })
  await page.route('**/crowdin/**', (route) => route.abort())
  await page.reload()
  await expect(tab).toContainText('Мої гроші')
  await expect(page.getByRole('button', { name: say('settings') })).toBeVisible()
})
