import { Platform } from 'react-native'
import { walletAuthorization } from 'src/api/authorization'
import { request } from 'src/api/request'
import { address } from 'src/api/schemas'
import { appInfo } from 'src/platform/appInfo'
import { readInstanceId, readUniqueId } from 'src/platform/deviceInfo'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

const TAG = 'identity/contactMapping'

const client = { clientPlatform: Platform.OS, clientVersion: appInfo.version }
const headers = async () => ({
  'Content-Type': 'application/json',
  ...(await walletAuthorization()),
})

/** One bad entry fails it all: without it, the payer might not be asked which wallet is meant. */
export async function fetchWalletAddresses(phoneNumber: string): Promise<string[]> {
  try {
    const { data } = await request(networkConfig.lookupPhoneNumberUrl, {
      query: { phoneNumber, ...client },
      headers: await headers(),
      reply: v.object({ data: v.object({ addresses: v.array(address) }) }),
      failure: ({ status, statusText }) =>
        `Failed to look up phone number: ${status} ${statusText}`,
    })
    return [...new Set(data.addresses)]
  } catch (error) {
    Logger.debug(`${TAG}/fetchWalletAddresses`, 'Unable to look up phone number', error)
    throw new Error('Unable to fetch wallet address for this phone number')
  }
}

export async function fetchIsAddressVerified(asked: string): Promise<boolean> {
  try {
    const { data } = await request(networkConfig.checkAddressVerifiedUrl, {
      query: { address: asked, ...client },
      headers: await headers(),
      reply: v.object({ data: v.object({ addressVerified: v.boolean() }) }),
      failure: ({ status, statusText }) =>
        `Failed to look up address verification: ${status} ${statusText}`,
    })
    return data.addressVerified
  } catch (error) {
    Logger.warn(`${TAG}/fetchAddressVerification`, 'Unable to look up address', error)
    throw new Error('Unable to fetch verification status for this address')
  }
}

export async function postContacts(phoneNumber: string | null, contacts: string[]) {
  const deviceId = await (Platform.OS === 'android' ? readInstanceId() : readUniqueId())
  await request(networkConfig.saveContactsUrl, {
    json: { phoneNumber, contacts, ...client, deviceId },
    headers: await headers(),
    failure: ({ status }) => `Failed to post contacts: ${status}`,
  })
}
