import type { Page } from '@playwright/test'

/** Where the keyboard halts, press after press. "-" is the browser's own stop, between the page's end and its start. */
export async function halts(page: Page, presses: number, key: 'Tab' | 'Shift+Tab' = 'Tab') {
  const names: string[] = []
  for (let press = 0; press < presses; press++) {
    await page.keyboard.press(key)
    names.push(
      await page.evaluate(() => {
        const element = document.activeElement!
        if (element === document.body) return '-'
        return element.getAttribute('aria-label') || element.textContent || element.outerHTML
      })
    )
  }
  return names
}
