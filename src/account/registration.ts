import { Platform } from 'react-native'
import { authorizationHeader } from 'src/api/authorization'
import { appInfo } from 'src/platform/appInfo'
import { fetchWithTimeout } from 'src/utils/fetchWithTimeout'
import { networkConfig } from 'src/web3/networkConfig'

/** What the app's API keeps about a wallet; what is absent stays as it was. */
export interface RegistrationProperties {
  appVersion?: string
  language?: string
  /** Two capital letters. */
  country?: string
  /** Where push messages go. */
  fcmToken?: string
}

const headers = (address: string, signedMessage: string) => ({
  'Content-Type': 'application/json',
  ...authorizationHeader(address, signedMessage),
})

export async function updateAccountRegistration(
  address: string,
  signedMessage: string,
  properties: RegistrationProperties
): Promise<void> {
  if (!address || !signedMessage) {
    throw new Error('Missing address or signed message')
  }
  const response = await fetchWithTimeout(networkConfig.setRegistrationPropertiesUrl, {
    method: 'POST',
    headers: headers(address, signedMessage),
    body: JSON.stringify({ ...properties, address }),
  })
  if (!response.ok) {
    throw new Error(
      `Update registration properties failed with status ${response.status}, text: ${await response.text()}`
    )
  }
}

/** The phone numbers that were verified for the wallet, oldest first. */
export async function lookupPhoneNumbers(
  address: string,
  signedMessage: string
): Promise<string[]> {
  const query = new URLSearchParams({
    clientPlatform: Platform.OS,
    clientVersion: appInfo.version,
  })
  const response = await fetchWithTimeout(`${networkConfig.lookupAddressUrl}?${query}`, {
    headers: headers(address, signedMessage),
  })
  if (!response.ok) {
    throw new Error(`Address lookup failed with status ${response.status}`)
  }
  const { data } = (await response.json()) as { data?: { phoneNumbers?: unknown } }
  if (!Array.isArray(data?.phoneNumbers)) {
    throw new Error('Address lookup gave no list of phone numbers')
  }
  return data.phoneNumbers
}
