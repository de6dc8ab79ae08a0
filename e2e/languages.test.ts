import type { Page } from '@playwright/test'
import { Person, PIN } from './Person'
import { expectStored } from './storage'
import { expect, test } from './test'
import { textsIn } from './texts'

/** The texts that end in dots, stick out of the screen or of a box that hides them, or break a word. */
const cutTexts = (page: Page) =>
  page.evaluate(() => {
    const cut: string[] = []
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
    for (let text = texts.nextNode(); text; text = texts.nextNode()) {
      const element = text.parentElement!
      if (!element.checkVisibility() || element.closest('[aria-hidden=true], textarea')) continue
      const range = document.createRange()
      range.selectNodeContents(text)
      const { left, right, bottom, height } = range.getBoundingClientRect()
      // The next page of a pager.
      if (!height || left >= innerWidth || right <= 0) continue
      let isCut = left < -1 || right > innerWidth + 1
      for (let box: Element | null = element; box; box = box.parentElement) {
        const { overflowX, overflowY } = getComputedStyle(box)
        if (overflowX === 'auto' || overflowY === 'auto') break
        const edges = box.getBoundingClientRect()
        isCut ||= overflowX !== 'visible' && (left < edges.left - 1 || right > edges.right + 1)
        isCut ||= overflowY !== 'visible' && bottom > edges.bottom + 4
      }
      for (const word of text.textContent!.matchAll(/[\p{sc=Latin}\p{sc=Cyrillic}]{4,}/gu)) {
        range.setStart(text, word.index)
        range.setEnd(text, word.index + word[0].length)
        isCut ||= new Set([...range.getClientRects()].map(({ top }) => top)).size > 1
      }
      if (isCut) cut.push(text.textContent!)
    }
    return cut
  })

let shots = 0
/** Reads the whole screen before acting on it. */
class Reader extends Person {
  async look() {
    await expect.configure({ soft: true, timeout: 3000 }).poll(() => cutTexts(this.page)).toEqual([])
    await this.page.waitForTimeout(400); await this.page.screenshot({ path: `/tmp/lang-shots/${this.language}-${String(shots++).padStart(3,'0')}.png` }) // SHOT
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

for (const language of ['de', 'ru-RU', 'th-TH']) {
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
      await person.press('accountKey')
      await person.enterPin('confirmPin.title', PIN)
      await person.press('continue')
      for (let step = 0; step < 3; step++) {
        const title = page.getByRole('heading', { name: person.say(`guide.${step}.title`) })
        await expect(title).toBeInViewport({ ratio: 1 })
        await person.press('next')
      }
      await person.press('completeEducation')
      await page.getByRole('switch', { name: person.say('savedConfirmation') }).click()
      await person.press('continue')
      await person.passQuiz(phrase)
      await person.reads(person.say('backupComplete.2'))
      await person.look()
    })

    test('nor one of restoring', async ({ page }) => {
      const person = new Reader(page, language)
      await page.goto('/')
      await person.startRestoring()
      await person.restore(`${'zoo '.repeat(11)}wrong`)
      await person.press('importExistingKey.emptyWalletDialog.action')
    })
  })
}

test.describe('on a device set to Brazilian Portuguese', () => {
  test.use({ locale: 'pt-BR' })

  test('only the chosen languages load', async ({ page }) => {
    const scripts: string[] = []
    page.on('request', (request) => {
      scripts.push(...(/\/web\/([a-z]{2}(?:-\w{2,3})?)-\w{32}\.js/.exec(request.url())?.slice(1) ?? []))
    })
    await page.goto('/')
    await page.getByText('Português').click()
    await expect(page.getByRole('radio')).toHaveCount(13)
    await page.getByText('简体中文').click()
    await expect(page.getByText(textsIn('zh-CN')('welcome.createNewWallet'))).toBeVisible()
    await page.screenshot({ path: '/tmp/lang-shots/zh.png' }) // SHOT
    expect([...new Set(scripts)].sort()).toEqual(['en-US', 'pt-BR', 'zh-CN'])
  })
})

test('a corrected text shows at once, and after a restart without the distribution', async ({
  page,
  services,
  openWallet,
}) => {
  const say = textsIn('uk-UA')
  const texts = { bottomTabsNavigator: { wallet: { tabName: 'Мої гроші' }, home: { tabName: '' } } }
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
  await expect(page.getByTestId('Tab/Home')).toContainText(say('bottomTabsNavigator.home.tabName'))
})
