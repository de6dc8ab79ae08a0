import { expect, type Page } from '@playwright/test'

/** A button drops a press that follows the one before it within 300 ms: a test has to be as slow as a person. */
export const outlastDoubleTap = (page: Page) => page.waitForTimeout(300)

/** Leafs through the guide that comes before the recovery phrase, and gives the phrase. */
export async function readPhraseAfterGuide(page: Page): Promise<string> {
  await page.getByTestId('SetUpAccountKey').click()
  const words = page.getByTestId('AccountKeyWordsContainer')
  await expect(async () => {
    if (await words.isHidden())
      await page.getByTestId('Education/progressButton').click({ timeout: 1000 })
    await expect(words).toBeVisible({ timeout: 1000 })
  }).toPass()
  await expect(words).toContainText('12')
  return (await words.innerText()).match(/[a-z]+/g)!.join(' ')
}
