// The PIN in the keychain, behind the device's biometry.

import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AuthenticationEvents } from 'src/analytics/Events'
import { translator } from 'src/i18n/translator'
import { DEFAULT_CACHE_ACCOUNT, setCachedPin } from 'src/pincode/PasswordCache'
import { walletsIn } from 'src/pincode/password'
import {
  type Items,
  listStoredItems,
  retrieveReadableItem,
  retrieveStoredItem,
  storeItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { pause } from 'src/utils/waiting'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'pincode/authentication'

const PIN_STORAGE_KEY = 'PIN'

/**
 * Says which item holds each wallet's PIN, that of the wallet in use last first: the keychain lists none that
 * biometry guards. Wallets with the same PIN may share an item. Without such a list all share `PIN`, so a phone
 * that has had one wallet needs none.
 */
const PIN_ITEMS_STORAGE_KEY = 'PIN_ITEMS'

/** Items by addresses. */
type PinItems = Record<string, string>

/** Stands for the wallet that is being set up or opened. */
const NO_ADDRESS = ''

/** The phone's biometry prompt needs this long to leave the screen. */
export const BIOMETRY_VERIFICATION_DELAY = 800

/** Biometry was never set up here, or the phone has dropped the PIN since another face or finger was enrolled. */
export class NoPinBehindBiometry extends Error {}

const biometryPrompt = () => ({
  title: translator.t('unlockWithBiometryPrompt'),
  cancel: translator.t('cancel'),
})

const walletInUse = () => walletAddressSelector(currentState()) ?? NO_ADDRESS

async function readList(): Promise<PinItems | null> {
  const list = await retrieveReadableItem(PIN_ITEMS_STORAGE_KEY)
  return list && JSON.parse(list)
}

async function readPinItems(): Promise<PinItems> {
  const list = await readList()
  if (list) return list
  const wallets = walletsIn(await listStoredItems())
  const owners = wallets.length ? wallets : [walletInUse()]
  return Object.fromEntries(owners.map((wallet) => [wallet, PIN_STORAGE_KEY]))
}

const listOf = (items: PinItems): Items => ({
  [PIN_ITEMS_STORAGE_KEY]: Object.keys(items).length ? JSON.stringify(items) : null,
})

const withFirst = (wallet: string, name: string, { [wallet]: _, ...others }: PinItems) =>
  listOf({ [wallet]: name, ...others })

export const listPinItems = async () => [...new Set(Object.values(await readPinItems()))]

/** For a wallet that is about to come into use, and which the PIN of this item opens. */
export async function takePinItem(name: string) {
  const list = await readList()
  if (list) await storeItemsTogether(withFirst(NO_ADDRESS, name, list))
}

/** What changes when a wallet comes into use: biometry may have been set up before there was one, or for another. */
export async function pinItemForWalletInUse(address: string): Promise<Items> {
  const earlier = walletInUse()
  const { [NO_ADDRESS]: ofNewWallet, ...list } = (await readList()) ?? {}
  const name = earlier === NO_ADDRESS ? ofNewWallet : list[earlier]
  const isOn = pincodeTypeSelector(currentState()) === PincodeType.PhoneAuth
  return isOn && name ? withFirst(address, name, list) : {}
}

/** @param isOn tells that the item holds this wallet's PIN. Else it may hold the only copy of another one's. */
export async function storePinWithBiometry(pin: string, isOn = true): Promise<void> {
  try {
    const wallet = walletInUse()
    const items = await readPinItems()
    const own = items[wallet]
    const canReplace = own && (isOn || isOfNoOthers(own, items, [wallet]))
    const name = canReplace ? own : `${PIN_STORAGE_KEY}--${new Date().toISOString()}`
    if (name !== own) await storeItemsTogether(withFirst(wallet, name, items))
    await storeItem({
      key: name,
      value: pin,
      options: { boundToBiometry: true, prompt: biometryPrompt() },
    })
  } catch (error) {
    Logger.warn(TAG, 'Failed to save pin with biometry', error)
    throw error
  }
}

export async function getPincodeWithBiometry(item?: string): Promise<string> {
  try {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_start)
    const name = item ?? (await readPinItems())[walletInUse()]
    const pin = name && (await retrieveStoredItem(name, { prompt: biometryPrompt() }))
    if (!pin) {
      throw new NoPinBehindBiometry('Failed to retrieve pin with biometry, recieved null value')
    }
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_complete)
    setCachedPin(DEFAULT_CACHE_ACCOUNT, pin)
    await pause(BIOMETRY_VERIFICATION_DELAY)
    return pin
  } catch (error) {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_error)
    Logger.warn(TAG, 'Failed to retrieve pin with biometry', error)
    throw error
  }
}

const isOfNoOthers = (name: string, items: PinItems, wallets: string[]) =>
  Object.entries(items).every(
    ([wallet, item]) => item !== name || [...wallets, NO_ADDRESS].includes(wallet)
  )

const withoutItemsOf = (wallets: string[], items: PinItems): Items =>
  Object.fromEntries(
    Object.values(items)
      .filter((name) => isOfNoOthers(name, items, wallets))
      .map((name) => [name, null])
  )

/**
 * The changes that take an old PIN from behind biometry. The wallets that get a new one keep their item for it,
 * unless that may hold the PIN of others.
 */
export async function withoutOldPin(wallets: string[]): Promise<Items> {
  const items = await readPinItems()
  const kept = Object.entries(items).filter(
    ([wallet, name]) => !wallets.includes(wallet) || isOfNoOthers(name, items, wallets)
  )
  return {
    ...withoutItemsOf(wallets, items),
    ...(kept.length < Object.keys(items).length ? listOf(Object.fromEntries(kept)) : {}),
  }
}

/** The changes that end biometry for a wallet, or for all. A PIN that others share stays. */
export async function withoutBiometry(wallet: string, ofAll = false): Promise<Items> {
  const items = await readPinItems()
  const { [wallet]: _, ...others } = items
  return {
    ...withoutItemsOf(ofAll ? Object.keys(items) : [wallet], items),
    ...listOf(ofAll ? {} : others),
  }
}

export const removeStoredPin = async () => storeItemsTogether(await withoutBiometry(walletInUse()))
