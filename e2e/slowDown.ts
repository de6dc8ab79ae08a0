import type { Page } from '@playwright/test'

/** Gives the page a cheap phone's processor. */
export async function slowDown(page: Page, rate = 6) {
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate })
}
