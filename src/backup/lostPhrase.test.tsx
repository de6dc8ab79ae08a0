import { screen } from '@testing-library/react'
import { RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { Screens } from 'src/navigator/Screens'
import { getPasswordForPin } from 'src/pincode/password'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { getKeychainAccounts } from 'src/web3/contracts'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { encryptMnemonic } from 'src/web3/mnemonic'
import { press } from 'testing/byTestId'
import { drawScreen, untilScreen } from 'testing/drawScreen'
import type { StateOverrides } from 'testing/state'
import { store } from 'testing/store'
import { PIN } from 'testing/wallet'

jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

let state: StateOverrides

beforeAll(async () => {
  await rememberPin(PIN)
  const password = await getPasswordForPin(PIN)
  const { address } = await (await getKeychainAccounts()).addAccount(
    `0x${'1a'.repeat(32)}`,
    password,
    {
      mnemonic: encryptMnemonic(`${'abandon '.repeat(11)}about`, password), // of a later wallet
    }
  )
  state = { web3: { account: address } }
})

test('who has a wallet without its phrase is told so, and can remove it', async () => {
  await drawScreen(Screens.BackupPhrase, { isAccountRemoval: true }, { state })
  await screen.findByText('This wallet has no backup')
  expect(document.body.textContent).not.toContain('abandon')
  expect(store.getState().account.isPhraseLost).toBe(true)
  await press('backupKeySavedSwitch')
  await press('backupKeyContinue')
  await untilScreen(Screens.SecuritySubmenu)
  await screen.findByTestId('ConfirmAccountRemovalModal/PrimaryAction')
  expect(screen.getByTestId('RecoveryPhrase/value').textContent).toBe('No backup')
})

test('a phrase that could not be read for a while is as good as before', async () => {
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { privateKey } = await generateKeysFromMnemonic(phrase)
  const password = await getPasswordForPin(PIN)
  const { address } = await (await getKeychainAccounts()).addAccount(privateKey!, password, {
    'mnemonic--2026-01-01': encryptMnemonic(phrase, password),
  })
  const lost = { web3: { account: address }, account: { isPhraseLost: true } }
  await drawScreen(Screens.BackupIntroduction, undefined, { state: lost })
  await screen.findByTestId('SetUpAccountKey')
  expect(store.getState().account.isPhraseLost).toBe(false)
})

test('an onboarding that would show the lost phrase says so, and goes on', async () => {
  await drawScreen(Screens.OnboardingRecoveryPhrase, undefined, { state })
  await screen.findByText('This wallet has no backup')
  await press('protectWalletBottomSheetContinue')
  expect(store.getState().account.recoveryPhraseInOnboardingStatus).toBe(
    RecoveryPhraseInOnboardingStatus.Completed
  )
})
