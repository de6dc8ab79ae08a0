import type { BrowserContext, Page } from '@playwright/test'
import { english, generateMnemonic, mnemonicToAccount } from 'viem/accounts'
import { tokens } from '../services/tokens'
import { Person, PIN } from './Person'
import { expectStored } from './storage'
import { Typist } from './Typist'
import { expect, test } from './test'

const NEW_PIN = '975310'

test.describe.configure({ timeout: 120_000 })

/** What all the money of a new wallet is worth. */
const worth = { 'en-US': '$1,906.00', 'es-MX': '$35,451.60', euros: '€1,753.52' }

const emptyDevice = (page: Page, locale: string): Promise<BrowserContext> =>
  page
    .context()
    .browser()!
    .newContext({ ...test.info().project.use, locale })

/** While a file is being written, the browser keeps a copy beside it. */
const beginLogLine = (page: Page) =>
  page.evaluate(async () => {
    const caches = await (await navigator.storage.getDirectory()).getDirectoryHandle('caches')
    const logs = await caches.getDirectoryHandle('logs')
    const file = await logs.getFileHandle('earlier.txt', { create: true })
    Object.assign(window, { unfinished: await file.createWritable() })
  })

for (const [locale, language, otherLanguage, otherName] of [
  ['en-US', 'en-US', 'es-419', 'Español'],
  ['es-MX', 'es-419', 'en-US', 'English'],
] as const) {
  test.describe(`in ${language}`, () => {
    test.use({ locale, serviceWorkers: 'allow' })

    test('a first wallet, its settings, and a new start without a connection', async ({
      page,
      context,
      services,
    }) => {
      const person = new Person(page, language)
      const phrase = await person.createWallet()
      await person.press('settings')
      await person.press('preferences')
      await person.press('localCurrencySetting')
      await page.getByRole('radio', { name: 'EUR' }).press('Space')
      await person.press('languageSettings')
      await page.getByRole('radio', { name: otherName }).click()
      person.language = otherLanguage
      await person.reads(person.say('hapticFeedback'))
      await person.back()

      await person.press('securityPrivacy')
      expect(await person.startPhraseBackup()).toBe(phrase)
      const [first, second, ...rest] = phrase.split(' ')
      await person.passQuiz([second, first, ...rest].join(' '))
      await person.reads(person.say('backupQuizFailed'))
      // Who taps a word to take it back hits the word, and not the corner behind it that counts taps.
      const third = page.getByRole('listitem').filter({ has: page.getByTestId('selected-word-2') })
      const { width, height } = (await third.boundingBox())!
      await third.click({ position: { x: width - 20, y: height / 2 }, trial: true })
      await person.press('reset')
      await person.passQuiz(phrase)
      await page.getByTestId('Tab/Wallet').click()
      await person.reads(worth.euros)

      await person.press('settings')
      await person.press('securityPrivacy')
      await person.press('changePin')
      await person.enterPin('confirmPin.title', PIN)
      await person.enterPin('pincodeSet.createNew', NEW_PIN)
      await person.enterPin('pincodeSet.verify', NEW_PIN)
      await page.getByRole('switch', { name: person.say('requirePinOnAppOpen') }).click()
      await person.back()

      await person.press('help')
      await person.press('contact')
      const field = (key: string) => page.getByRole('textbox', { name: person.say(key) })
      await field('message').fill('¿Dónde está mi pago?')
      await field('name').fill('Ana')
      await field('keylessBackupIntro.emailAddress').fill('ana@example.com')
      await fetch(`${services.urls.test}/next`, {
        method: 'POST',
        body: JSON.stringify({ path: '/helpdesk/api/v2/requests', status: 503 }),
      })
      await person.press('submit')
      await person.reads(person.say('contactFailure'))
      await expect(field('message')).toHaveValue('¿Dónde está mi pago?')
      await beginLogLine(page)
      await person.press('submit')
      await person.reads(person.say('contactSuccess'))
      const requests = await (await fetch(`${services.urls.test}/support`)).json()
      const logs = JSON.stringify(requests.at(-1).files)
      expect(logs).toContain('INFO')
      expect(logs).not.toContain('.crswap')
      for (const secret of [phrase, rest.slice(0, 3).join(' '), PIN, NEW_PIN]) {
        expect(logs).not.toContain(secret)
      }

      await expect.poll(() => page.evaluate(() => !!navigator.serviceWorker.controller)).toBe(true)
      await context.setOffline(true)
      await page.reload()
      await person.enterPin('confirmPin.title', NEW_PIN)
      await person.page.getByTestId('Tab/Wallet').click()
      await person.reads('0.10 ETH')
      await person.press('settings')
      await person.press('preferences')
      await person.reads('EUR')
    })

    test('a wallet moves to another device, and can be removed and restored', async ({ page }) => {
      const owner = new Person(page, language)
      const phrase = await owner.createWallet()
      await owner.page.getByTestId('Tab/Wallet').click()
      await owner.reads(worth[locale])

      const device = await emptyDevice(page, locale)
      const person = new Person(await device.newPage(), language)
      await person.page.goto(page.url())
      await person.startRestoring()
      const words = phrase.split(' ')
      await person.restore([...words.slice(0, 10), 'qwerty', 'zentavo'].join(' '))
      await person.reads(
        person.say('invalidWordsInBackupPhrase', { invalidWords: 'qwerty, zentavo' })
      )
      await person.restore([`${words[0]!.slice(0, -1)}q`, ...words.slice(1)].join(' '))
      await person.press('skip')
      await person.press('chooseYourAdventure.later')
      await person.page.getByTestId('Tab/Wallet').click()
      await person.reads(worth[locale])

      expect(await person.removeWallet()).toBe(phrase)
      await person.startRestoring()
      await person.restore(phrase)
      await person.press('skip')
      await person.press('chooseYourAdventure.later')
      await person.page.getByTestId('Tab/Wallet').click()
      await person.reads(worth[locale])
      await device.close()
    })
  })
}

test('24 words from elsewhere, first of an empty wallet, then numbered, of one that holds money', async ({
  page,
  services,
}) => {
  const person = new Person(page, 'en-US')
  await page.goto('/')
  await person.startRestoring()
  await person.restore(generateMnemonic(english, 256))
  await person.reads(person.say('importExistingKey.emptyWalletDialog.description'))
  await page.goBack() // is for the dialog, not for the screen under it, which is needed again
  await person.press('goBack')

  const phrase = generateMnemonic(english, 256)
  const path = "m/44'/52752'/0'/0/0" as never
  await services.chains['celo-alfajores'].fund(mnemonicToAccount(phrase, { path }).address)
  const numbered = phrase.split(' ').map((word, index) => `${index + 1}. ${word}`)
  await person.restore(numbered.join('\n'))
  await person.press('skip')
  await person.press('chooseYourAdventure.later')
  await person.page.getByTestId('Tab/Wallet').click()
  await person.reads('200.00 cUSD') // with the registration's gift
})

test('who has made a new wallet by mistake can go back and restore their own', async ({
  page,
  services,
}) => {
  const person = new Person(page, 'en-US')
  await person.startCreating()
  await expect(person.button('signInWithEmail.google')).toBeVisible()
  await page.goBack()
  await person.reads(person.say('pincodeSet.onboardingTitle'))
  await page.goBack()
  await person.press('welcome.hasWalletV1_88')
  await person.choosePin()
  await person.press('importSelect.recoveryPhrase.title')

  const phrase = generateMnemonic(english)
  const token = tokens.find(({ symbol }) => symbol === 'cUSD')!
  await services.chains['celo-alfajores'].fund(mnemonicToAccount(phrase).address, [
    { token, amount: '7' },
  ])
  await person.restore(phrase)
  await person.press('skip')
  await person.press('chooseYourAdventure.later')
  // With or without the registration's gift, which is all that the other wallet has.
  const ownMoney = page.getByText(/^(10)?7\.00 cUSD$/)
  await expect(ownMoney).toBeVisible()
  await expectStored(page, { web3: { account: mnemonicToAccount(phrase).address.toLowerCase() } })
  await page.reload()
  await expect(ownMoney).toBeVisible()
})

test('a reload goes on with the backup by e-mail, until it is skipped', async ({ page }) => {
  const person = new Person(page, 'en-US')
  await person.startCreating()
  const signIn = person.button('signInWithEmail.google')
  await expect(signIn).toBeVisible()
  await expectStored(page, { web3: { account: expect.any(String) } })
  await page.reload()
  await expect(signIn).toBeVisible()
  await expect(person.button('goBack')).toBeHidden() // it would lead nowhere

  await person.press('signInWithEmail.signInAnotherWay')
  await person.press('signInWithEmail.bottomSheet.skip')
  await expectStored(page, { account: { hasSkippedCloudBackup: true } })
  await page.reload()
  await person.press('skip')
  await person.press('chooseYourAdventure.later')
})

test('going back neither undoes a restored wallet nor leads back into the onboarding', async ({
  page,
}) => {
  const person = new Person(page, 'en-US')
  await page.goto('/')
  await person.startRestoring()
  await page.route('**/ChooseYourAdventure-*.js', () => {}) // the last screen keeps loading
  const phrase = generateMnemonic(english)
  await person.restore(phrase)
  await person.press('importExistingKey.emptyWalletDialog.action')
  const skip = person.button('skip')
  await expect
    .poll(() => page.goBack().then(() => skip.isVisible()), { intervals: [200], timeout: 60_000 })
    .toBe(true)
  await page.goBack()
  await skip.click()
  await skip.waitFor({ state: 'hidden' })
  await page.goBack() // only once: from the tabs it would leave the app
  await person.press('settings')
  await person.press('securityPrivacy')
  expect(await person.startPhraseBackup()).toBe(phrase)
})

test('by keyboard alone, on a small screen with large letters', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await page.addInitScript(() =>
    document.addEventListener('DOMContentLoaded', () => {
      document.documentElement.style.fontSize = '32px'
    })
  )
  const person = new Typist(page, 'en-US')
  const phrase = await person.createWallet()
  await person.press('settings')
  await person.press('securityPrivacy')
  await person.press('removeAccountTitle')
  await expect(person.button('continue')).toBeInViewport({ ratio: 1 })
  await page.keyboard.press('Escape')
  await expect(person.button('continue')).toBeHidden()
  expect(await person.startPhraseBackup()).toBe(phrase)
  const [first, second, ...rest] = phrase.split(' ')
  await person.passQuiz([second, first, ...rest].join(' '))
  await expect(page.getByText(person.say('backupQuizFailed'))).toBeInViewport({ ratio: 1 })
  await person.press('reset')
  await person.passQuiz(phrase)
  await person.reads(person.say('backupComplete.2'))
})

test.describe('in a language of long words', () => {
  test.use({ locale: 'es-MX', viewport: { width: 320, height: 568 } })

  test('large letters break no word of the terms’ title, and leave their button in sight', async ({
    page,
  }) => {
    await page.goto('/')
    await new Person(page, 'es-419').press('welcome.createNewWallet')
    await page.evaluate(() => {
      document.documentElement.style.fontSize = '32px'
    })
    const lines = await page.getByText('Términos y condiciones').evaluate((title) => {
      const word = document.createRange()
      word.setStart(title.firstChild!, 'Términos y '.length)
      word.setEndAfter(title.firstChild!)
      return word.getClientRects().length
    })
    expect(lines).toBe(1)
    await expect(page.getByTestId('AcceptTermsButton')).toBeInViewport({ ratio: 1 })
  })
})
