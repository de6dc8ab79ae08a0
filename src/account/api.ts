import { Platform } from 'react-native'
import { authorizationHeader } from 'src/api/authorization'
import { request } from 'src/api/request'
import { shortText } from 'src/api/schemas'
import { appInfo } from 'src/platform/appInfo'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

/** What the app's API keeps about a wallet; what is absent stays as it was. */
export interface RegistrationProperties {
  appVersion?: string
  language?: string
  /** Two capital letters. */
  country?: string
  /** Where push messages go. */
  fcmToken?: string
}

export const updateAccountRegistration = async (
  address: string,
  signedMessage: string,
  properties: RegistrationProperties
): Promise<void> =>
  request(networkConfig.setRegistrationPropertiesUrl, {
    headers: authorizationHeader(address, signedMessage),
    json: { ...properties, address },
    failure: ({ status, body }) =>
      `Update registration properties failed with status ${status}, text: ${body}`,
  })

/** The phone numbers that were verified for the wallet, oldest first. */
export async function lookupPhoneNumbers(
  address: string,
  signedMessage: string | null
): Promise<string[]> {
  const { data } = await request(networkConfig.lookupAddressUrl, {
    query: { clientPlatform: Platform.OS, clientVersion: appInfo.version },
    headers: { 'Content-Type': 'application/json', ...authorizationHeader(address, signedMessage) },
    reply: v.object({ data: v.object({ phoneNumbers: v.array(shortText) }) }),
    failure: ({ status }) => `Address lookup failed with status ${status}`,
  })
  return data.phoneNumbers
}
