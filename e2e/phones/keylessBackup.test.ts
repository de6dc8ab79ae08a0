import { codesFor } from 'testing/control'
import { backupServer } from '../../services/keylessBackup/backupServer'
import { choosePin, enterPin, expect, say, test } from './test'

test('a backup from the settings restores the wallet on an empty phone, which deletes it', async ({
  phone,
  services,
  startWithWallet,
}) => {
  const number = phone.platform === 'android' ? '+14155550181' : '+14155550182'
  async function proveBoth() {
    const sentBefore = (await codesFor(services, number)).length
    await phone.command('signInAs', 'ana@example.com')
    await phone.press('#SignInWithEmail/Google')
    await phone.type('#PhoneNumberField', number)
    await phone.press('#KeylessBackupPhoneInput/Continue')
    const newCode = async () => (await codesFor(services, number))[sentBefore]
    await phone.until('SMS', async () => !!(await newCode()))
    await phone.type('#PhoneVerificationCode', (await newCode())!)
  }

  // On such a small phone each field has to make room for the keyboard.
  const window = { width: 320, height: 568, fontScale: 2 }
  const { address, phrase } = await startWithWallet({ window })
  await phone.press(say('settings'), say('securityPrivacy'), '#KeylessBackup')
  await enterPin(phone)
  await phone.press('#WalletSecurityPrimer/GetStarted', '#keylessBackupIntro/Continue')
  await phone.press('#SignInWithEmail/Google')
  await phone.until('closed sign-in', () => phone.log.some((line) => /login cancelled/.test(line)))
  await proveBoth()
  await phone.reads(say('keylessBackupStatus.setup.completed.title'))

  await phone.restart({ storage: {} })
  await phone.press(say('welcome.hasWalletV1_88'), say('accept'))
  await choosePin(phone)
  await phone.press('#ImportSelect/CloudBackup')
  await proveBoth()
  await phone.press('#KeylessBackupProgress/Continue', '#LinkPhoneNumberLater')
  await phone.press(say('chooseYourAdventure.later'), say('settings'))
  const { files } = await phone.storage()
  const written = JSON.stringify([files, phone.log])
  expect(JSON.stringify(files)).toContain(address.toLowerCase())

  const { backups, keyshares } = services.use(backupServer)
  expect(written).toMatch(/Phone keyshare: [\da-f]{64}, Email keyshare: [\da-f]{64}/)
  for (const secret of [
    phrase,
    keyshares.get(number)!,
    number,
    btoa('{"alg":"RS256"').slice(0, 16),
  ]) {
    expect(written).not.toContain(secret)
  }

  const stored = backups.size
  await phone.press(say('securityPrivacy'), '#KeylessBackup', '#DeleteKeylessBackupButton')
  await phone.reads(say('setup'))
  expect(backups.size).toBe(stored - 1)
})
