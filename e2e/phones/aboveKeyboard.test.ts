import { putUnlistedToken } from '../../services/unlistedToken'
import { test } from './test'

const networkId = 'celo-alfajores'
const tokenId = `${networkId}:0x874069fa1eb16d44d622f2e0ca25eea172369bc1`
const address = `0x${'a1'.repeat(20)}`
const recipient = { recipientType: 'PhoneNumber', e164PhoneNumber: '+14155550177', name: 'Zoe' }
const origin = 'app_send_flow'

interface Form {
  params?: object
  /** To be pressed before the field shows. */
  start?: string[]
  /** What to type into each. */
  fields: Record<string, string>
  /** What leads on. */
  button: string
  /** The screen that it leads to, if any does. */
  next?: string
}

const forms: Record<string, Form> = {
  SendEnterAmount: {
    params: { recipient: { ...recipient, address }, origin },
    fields: { '#SendEnterAmount/TokenAmountInput': '0.01' },
    button: '#SendEnterAmount/ReviewButton',
    next: 'SendConfirmation',
  },
  JumpstartEnterAmount: {
    start: ['#JumpstartEnterAmount/haveFundsButton'],
    fields: { '#SendEnterAmount/TokenAmountInput': '0.01' },
    button: '#SendEnterAmount/ReviewButton',
    next: 'JumpstartSendConfirmation',
  },
  ValidateRecipientAccount: {
    params: { recipient, origin },
    fields: Object.fromEntries(
      [...address.slice(-4)].map((digit, index) => [`#SingleDigitInput/digit${index}`, digit])
    ),
    button: '#ConfirmAccountButton',
    next: 'SendEnterAmount',
  },
  FiatExchangeAmount: {
    params: { flow: 'CashIn', tokenId, tokenSymbol: 'cUSD' },
    fields: { '#FiatExchangeInput': '20' },
    button: '#FiatExchangeNextButton',
    next: 'SelectProvider',
  },
  Profile: { fields: { '#ProfileEditName': 'Ana' }, button: '#SaveButton' },
  SupportContact: {
    fields: { '#MessageEntry': 'Hello', '#NameEntry': 'Ana', '#EmailEntry': 'ana@example.com' },
    button: '#SubmitContactForm',
  },
  KeylessBackupPhoneInput: {
    params: { keylessBackupFlow: 'setup', origin: 'Settings' },
    fields: { '#PhoneNumberField': '+14155550191' },
    button: '#KeylessBackupPhoneInput/Continue',
    next: 'KeylessBackupPhoneCodeInput',
  },
  VerificationStartScreen: {
    params: { hasOnboarded: true },
    fields: { '#PhoneNumberField': '+14155550191' },
    button: '#PhoneVerificationContinue',
    next: 'VerificationCodeInputScreen',
  },
}

test('what leads on from a field is pressed above the open keyboard', async ({
  phone,
  startWithWallet,
  services,
}) => {
  const wallet = await startWithWallet({
    state: { identity: { e164NumberToAddress: { [recipient.e164PhoneNumber]: [address] } } },
  })
  await phone.reads('#Tab/Wallet')
  const unlisted = await putUnlistedToken(services.chains[networkId], wallet.address as never)
  const all: Record<string, Form> = {
    ...forms,
    TokenImport: {
      start: ['#NetworkDropdown-Touchable', '#NetworkDropdown-Celo Alfajores'],
      fields: { '#tokenAddress': unlisted },
      button: '#TokenImport/Import',
    },
  }
  for (const [screen, { params, start = [], fields, button, next }] of Object.entries(all)) {
    await phone.command('open', screen, params)
    await phone.press(...start)
    for (const [field, text] of Object.entries(fields)) await phone.type(field, text)
    await phone.press(button)
    await phone.until(`way on from ${screen}`, async () => {
      const route = await phone.route()
      return next ? route === next : route !== screen
    })
    while (!(await phone.route())?.startsWith('Tab')) await phone.command('close')
  }
})
