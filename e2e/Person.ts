import { expect, type Page } from '@playwright/test'
import { textsIn } from './texts'

export const PIN = '248613'

/** What a person does, by what the screen says in their language. */
export class Person {
  constructor(
    readonly page: Page,
    public language: string
  ) {}

  say = (key: string, values?: Record<string, string>) => textsIn(this.language)(key, values)
  /** The button whose name begins so; the rows of the settings say more. */
  button = (key: string) =>
    this.page.getByRole('button', {
      name: new RegExp(`^${this.say(key).replace(/[?.]/g, '\\$&')}`),
    })
  press = (key: string) => this.button(key).click()
  reads = (text: string) =>
    expect(
      this.page.getByText(text, { exact: true }).filter({ visible: true }).first()
    ).toBeVisible()
  back = () => this.press('goBack')

  /** The pad takes the keyboard's digits once it shows. */
  async enterPin(titleKey: string, pin: string) {
    await this.reads(this.say(titleKey))
    for (const digit of pin) {
      await this.page.getByRole('button', { name: digit, exact: true }).click()
    }
  }

  async choosePin() {
    await this.enterPin('pincodeSet.onboardingTitle', '123456')
    await this.reads(this.say('pincodeSet.invalidPin'))
    await this.enterPin('pincodeSet.onboardingTitle', PIN)
    await this.enterPin('pincodeSet.onboardingConfirm', PIN)
  }

  async readPhrase(): Promise<string> {
    const words = this.page.getByRole('listitem')
    await expect(words).toHaveCount(12)
    return (await words.allInnerTexts()).map((text) => text.replace(/[\d\s]/g, '')).join(' ')
  }

  async passQuiz(phrase: string) {
    for (const word of phrase.split(' ')) {
      await this.page.getByRole('button', { name: word, exact: true }).click()
    }
    await this.press('submit')
  }

  async createWallet(): Promise<string> {
    await this.page.goto('/')
    await this.press('welcome.createNewWallet')
    await this.reads(this.say('terms.heading1'))
    await this.press('accept')
    await this.choosePin()
    await this.press('protectWallet.recoveryPhrase.title')
    await this.enterPin('confirmPin.title', PIN)
    const phrase = await this.readPhrase()
    await this.press('recoveryPhrase.copy')
    expect(await this.page.evaluate(() => navigator.clipboard.readText())).toBe(phrase)
    await this.press('recoveryPhrase.continue')
    await this.press('skip')
    await this.press('chooseYourAdventure.later')
    return phrase
  }

  async startRestoring() {
    await this.press('welcome.hasWalletV1_88')
    await this.press('accept')
    await this.choosePin()
    await this.reads(this.say('importExistingKey.title'))
  }

  async restore(phrase: string) {
    await this.page.getByRole('textbox', { name: this.say('accountKey') }).fill(phrase)
    await this.press('restore')
  }
}
