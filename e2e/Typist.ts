import { expect, type Locator } from '@playwright/test'
import { Person } from './Person'

/** A person who uses the keyboard alone. */
export class Typist extends Person {
  shareOfTitleInSight = 0.5 // in large letters the rest is scrolled to
  press = async (key: string) => this.reach(this.button(key))

  async reach(target: Locator) {
    await this.tabTo(target)
    await this.page.keyboard.press('Enter')
  }

  async write(field: Locator, text: string) {
    await this.tabTo(field)
    await this.page.keyboard.type(text)
  }

  async tabTo(target: Locator) {
    await expect(target).toBeEnabled()
    for (let presses = 0; presses < 60; presses++) {
      if (await target.evaluate((element) => element === document.activeElement)) return
      await this.page.keyboard.press('Tab')
    }
    throw new Error(`The keyboard does not reach ${target}`)
  }

  async enterPin(titleKey: string, pin: string) {
    await this.reads(this.say(titleKey))
    await this.page.keyboard.type(pin, { delay: 50 })
  }

  async passQuiz(phrase: string) {
    for (const word of phrase.split(' ')) {
      await this.reach(this.page.getByRole('button', { name: word, exact: true }))
    }
    await this.press('submit')
  }
}
