import {
  chooseCreateAccount,
  chooseRestoreAccount,
  devModeTriggerClicked,
} from 'src/account/actions'
import { currentUserRecipientSelector, defaultCountryCodeSelector } from 'src/account/selectors'
import { generateRandomUsername } from 'src/account/userNames'
import { ADJECTIVES, NOUNS } from 'src/account/userNameWords'
import { phoneNumberVerificationCompleted } from 'src/app/actions'
import { dismissNotification, updateNotifications } from 'src/home/actions'
import type { RemoteNotification } from 'src/home/types'
import { requireSecureSend } from 'src/identity/actions'
import { AddressValidationType } from 'src/identity/types'
import { setAccount } from 'src/web3/actions'
import { store } from 'testing/store'

const { dispatch, getState } = store

test('five taps turn developer mode on, five more turn it off', () => {
  const states = Array.from({ length: 11 }, () => {
    dispatch(devModeTriggerClicked())
    return getState().account.devModeActive ? 'on' : 'off'
  })
  expect(states.join(' ')).toBe('off off off off on on on on on off off')
})

test('the onboarding began when the user first chose to create a wallet', () => {
  dispatch(chooseCreateAccount(1000))
  dispatch(chooseRestoreAccount())
  dispatch(chooseCreateAccount(2000))
  expect(getState().account).toMatchObject({
    startOnboardingTime: 1000,
    choseToRestoreAccount: false,
  })
})

test('removing the wallet keeps only what the user confirmed about others', () => {
  dispatch(setAccount('0xABCDEF0000000000000000000000000000000001'))
  expect(currentUserRecipientSelector(getState())).toEqual({
    recipientType: 'Address',
    address: '0xabcdef0000000000000000000000000000000001',
  })
  dispatch(phoneNumberVerificationCompleted('+14155552671', '+1'))
  dispatch(phoneNumberVerificationCompleted('+1 415 555 2672', '+44')) // not written strictly
  expect(defaultCountryCodeSelector(getState())).toBe('+1')
  dispatch(requireSecureSend('+14155552671', AddressValidationType.FULL))

  dispatch({ type: 'ACCOUNT/CLEAR_STORED_ACCOUNT' })
  expect(getState()).toMatchObject({
    account: { e164PhoneNumber: null, acceptedTerms: false },
    web3: { account: null },
    identity: { secureSendPhoneNumberMapping: { '+14155552671': {} } },
  })
})

test('a notification stays dismissed for as long as it is delivered', () => {
  const card = (dismissed?: boolean) =>
    ({ content: {}, ctaUri: '', dismissed }) as RemoteNotification
  const isDismissed = () => !!getState().home.notifications.a?.dismissed
  dispatch(updateNotifications({ a: card(), b: null }))
  dispatch(dismissNotification('a'))
  dispatch(updateNotifications({ a: card(false) }))
  expect(isDismissed()).toBe(true)
  dispatch(updateNotifications({}))
  dispatch(updateNotifications({ a: card() }))
  expect(isDismissed()).toBe(false)
})

test('generated names are an adjective and a noun', () => {
  const [adjective, noun, ...rest] = generateRandomUsername().split(' ')
  expect(ADJECTIVES).toContain(adjective)
  expect(NOUNS).toContain(noun)
  expect(rest).toEqual([])
})
