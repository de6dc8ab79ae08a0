import type { Page } from '@playwright/test'
import { typePin } from './pin'

/** Goes through the onboarding of a new wallet without any backup, up to the tabs. Other tests take the ready `wallet`. */
export async function createWallet(page: Page, url = '/', endsAt = 'Tab/Wallet') {
  await page.goto(url)
  await page.getByText('Create new wallet').click()
  await page.getByText('Accept', { exact: true }).click()
  await page.getByText('Choose a 6 digit PIN').waitFor()
  await typePin(page)
  await page.getByText('Enter your PIN again').waitFor()
  await typePin(page)
  await page.getByTestId('SignInWithEmail/SignInAnotherWay').click()
  await page.getByTestId('BottomSheet/Skip').click()
  await page.getByTestId('PhoneVerificationSkipHeader').click()
  await page.getByText("I'll explore later").click()
  await page.getByTestId(endsAt).waitFor()
}
