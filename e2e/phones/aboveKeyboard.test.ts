import { POOL } from '../../services/earn/pools'
import { putUnlistedToken } from '../../services/unlistedToken'
import type { Phone } from './Phone'
import type { Sight } from './pictures/types'
import { expect, say, test } from './test'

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
  /** What leads on: a button, or first the choice that brings it. */
  buttons: string[]
  /** The screen that it leads to, or what shows next on this one. */
  next?: string
}

const forms: Record<string, Form> = {
  SendSelectRecipient: {
    fields: { '#SendSelectRecipientSearchInput': address },
    buttons: ['#RecipientItem', '#SendOrInviteButton'],
    next: 'SendEnterAmount',
  },
  SendEnterAmount: {
    params: { recipient: { ...recipient, address }, origin },
    fields: { '#SendEnterAmount/TokenAmountInput': '0.01' },
    buttons: ['#SendEnterAmount/ReviewButton'],
    next: 'SendConfirmation',
  },
  JumpstartEnterAmount: {
    start: ['#JumpstartEnterAmount/haveFundsButton'],
    fields: { '#SendEnterAmount/TokenAmountInput': '0.01' },
    buttons: ['#SendEnterAmount/ReviewButton'],
    next: 'JumpstartSendConfirmation',
  },
  ValidateRecipientAccount: {
    params: { recipient, origin },
    fields: Object.fromEntries(
      [...address.slice(-4)].map((digit, index) => [`#SingleDigitInput/digit${index}`, digit])
    ),
    buttons: ['#ConfirmAccountButton'],
    next: 'SendEnterAmount',
  },
  FiatExchangeAmount: {
    params: { flow: 'CashIn', tokenId, tokenSymbol: 'cUSD' },
    fields: { '#FiatExchangeInput': '20' },
    buttons: ['#FiatExchangeNextButton'],
    next: 'SelectProvider',
  },
  EarnHome: {
    start: [`#PoolCard/arbitrum-sepolia:${POOL}`, '#DepositButton'],
    fields: { '#EarnEnterAmount/TokenAmountInput': '25' },
    buttons: ['#EarnEnterAmount/Continue'],
    next: '#EarnDeposit/PrimaryCta',
  },
  SwapScreenWithBack: {
    params: { fromTokenId: tokenId, toTokenId: `${networkId}:native` },
    fields: { '#SwapScreen/From/Input': '11' },
    buttons: ['#SwapScreen/Confirm'],
    next: say('confirmPin.title'),
  },
  Profile: { fields: { '#ProfileEditName': 'Ana' }, buttons: ['#SaveButton'] },
  SupportContact: {
    fields: { '#MessageEntry': 'Hello', '#NameEntry': 'Ana', '#EmailEntry': 'ana@example.com' },
    buttons: ['#SubmitContactForm'],
  },
  KeylessBackupPhoneInput: {
    params: { keylessBackupFlow: 'setup', origin: 'Settings' },
    fields: { '#PhoneNumberField': '+14155550191' },
    buttons: ['#KeylessBackupPhoneInput/Continue'],
    next: 'KeylessBackupPhoneCodeInput',
  },
  VerificationStartScreen: {
    params: { hasOnboarded: true },
    fields: { '#PhoneNumberField': '+14155550191' },
    buttons: ['#PhoneVerificationContinue'],
    next: 'VerificationCodeInputScreen',
  },
}

test('what leads on from a field is pressed above the open keyboard', async ({
  phone,
  startWithWallet,
  services,
}) => {
  const wallet = await startWithWallet({
    state: {
      app: { showSwapMenuInDrawerMenu: true },
      identity: { e164NumberToAddress: { [recipient.e164PhoneNumber]: [address] } },
    },
  })
  await phone.reads('#Tab/Wallet')
  const unlisted = await putUnlistedToken(services.chains[networkId], wallet.address as never)
  const all: Record<string, Form> = {
    ...forms,
    TokenImport: {
      start: ['#NetworkDropdown-Touchable', '#NetworkDropdown-Celo Alfajores'],
      fields: { '#tokenAddress': unlisted },
      buttons: ['#TokenImport/Import'],
    },
  }
  for (const [screen, { params, start = [], fields, buttons, next }] of Object.entries(all)) {
    await phone.command('open', screen, params)
    await phone.press(...start)
    for (const [field, text] of Object.entries(fields)) await phone.type(field, text)
    await phone.press(...buttons)
    await phone.until(`way on from ${screen}`, async () => {
      const route = await phone.route()
      return next ? route === next || (await phone.read()).includes(next) : route !== screen
    })
    while (!(await phone.route())?.startsWith('Tab')) await phone.command('close')
  }
})

const flat = (view: Sight): Sight[] => [view, ...view.children.flatMap(flat)]

async function placeOf(phone: Phone, id: string) {
  const views = (await phone.command<Sight[]>('tree')).flatMap(flat)
  return views.findLast(({ props }) => props.testID === id)!.frame
}

/** In points: as much of a message as a small phone shows beside its keyboard with large texts. */
const FIRST_LINES = 70

test('what comes up while one types is not behind the keyboard', async ({
  phone,
  startWithWallet,
}) => {
  await startWithWallet()
  await phone.reads('#Tab/Wallet')

  await phone.command('open', 'FiatExchangeAmount', forms.FiatExchangeAmount!.params)
  await phone.type('#FiatExchangeInput', '99999')
  await phone.press('#FiatExchangeNextButton', '#invalidAmountDialog/PrimaryAction')
  await phone.command('close')

  const params = {
    ...forms.SendEnterAmount!.params,
    defaultTokenIdOverride: 'arbitrum-sepolia:native',
  }
  await phone.command('open', 'SendEnterAmount', params)
  await phone.type('#SendEnterAmount/TokenAmountInput', '0.1')
  await phone.reads('#SendEnterAmount/MaxAmountWarning')
  await phone.until('warning in sight', async () => {
    const warning = await placeOf(phone, 'SendEnterAmount/MaxAmountWarning')
    const button = await placeOf(phone, 'SendEnterAmount/ReviewButton')
    return warning.y > 0 && warning.y + FIRST_LINES < button.y
  })
  await phone.type('#SendEnterAmount/TokenAmountInput', '0.01')
  const field = await placeOf(phone, 'SendEnterAmount/TokenAmountInput')
  expect(field.y).toBeGreaterThan(0)
})
