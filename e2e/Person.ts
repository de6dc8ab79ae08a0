import { expect, type Page } from '@playwright/test'
import { outlastDoubleTap } from './guide'
import { textsIn } from './texts'

export const PIN = '248613'

/** What a person does, by what the screen says in their language. */
export class Person {
  /** How much of a guide's title has to fit on the screen. */
  shareOfTitleInSight = 1

  constructor(
    readonly page: Page,
    public language: string
  ) {}

  say = (key: string, values?: Record<string, string>) => textsIn(this.language)(key, values)
  /** The button whose name begins so; the rows of the settings say more. */
  button = (key: string) =>
    this.page.getByRole('button', {
      name: new RegExp(`^${this.say(key).replace(/[?.()]/g, '\\$&')}`),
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

  /** Leafs through what a recovery phrase is, up to the phrase. */
  async passGuide() {
    for (let step = 0; step < 3; step++) {
      const title = this.page.getByRole('heading', { name: this.say(`guide.${step}.title`) })
      await expect(title).toBeInViewport({ ratio: this.shareOfTitleInSight })
      await this.press('next')
      await outlastDoubleTap(this.page)
    }
    await this.press('completeEducation')
  }

  /** Walks from the security settings to the quiz. Gives the phrase that was shown. */
  async startPhraseBackup(): Promise<string> {
    await this.press('accountKey')
    await this.enterPin('confirmPin.title', PIN)
    await this.press('continue')
    await this.passGuide()
    return this.confirmPhraseSaved()
  }

  async confirmPhraseSaved(): Promise<string> {
    const phrase = await this.readPhrase()
    await this.page.getByRole('switch', { name: this.say('savedConfirmation') }).press('Space')
    await this.press('continue')
    return phrase
  }

  /** Up to the choice of a backup. */
  async startCreating() {
    await this.page.goto('/')
    await this.startCreatingHere()
  }

  async startCreatingHere() {
    await this.press('welcome.createNewWallet')
    await this.reads(this.say('terms.heading1'))
    await this.press('accept')
    await this.choosePin()
  }

  /** The whole onboarding, by way of the written phrase. */
  async createWallet(): Promise<string> {
    await this.startCreating()
    await this.press('signInWithEmail.signInAnotherWay')
    await this.press('signInWithEmail.bottomSheet.continue')
    await expect(this.button('signInWithEmail.bottomSheet.skip')).toBeHidden()
    await this.passGuide()
    const phrase = await this.readPhrase()
    await this.press('recoveryPhrase.copy')
    expect(await this.page.evaluate(() => navigator.clipboard.readText())).toBe(phrase)
    await this.press('recoveryPhrase.continue')
    await this.press('skip')
    await this.press('chooseYourAdventure.later')
    return phrase
  }

  /** Walks from the tabs to the restart. Gives the phrase that was shown. */
  async removeWallet(): Promise<string> {
    await this.press('settings')
    await this.press('securityPrivacy')
    await this.press('removeAccountTitle')
    await this.press('continue')
    await this.enterPin('confirmPin.title', PIN)
    const phrase = await this.confirmPhraseSaved()
    await this.passQuiz(phrase)
    await this.reads(this.say('promptConfirmRemovalModal.header'))
    const restarted = this.page.waitForEvent('load')
    await this.press('promptConfirmRemovalModal.resetNow')
    await restarted
    return phrase
  }

  async startRestoring(from: 'recoveryPhrase' | 'emailAndPhone' = 'recoveryPhrase') {
    await this.press('welcome.hasWalletV1_88')
    await this.press('accept')
    await this.choosePin()
    await this.press(`importSelect.${from}.title`)
  }

  async restore(phrase: string) {
    await this.reads(this.say('importExistingKey.title'))
    await this.page.getByRole('textbox', { name: this.say('accountKey') }).fill(phrase)
    await this.press('restore')
  }
}
