import { Contact, ContactField, getPermissionsAsync, requestPermissionsAsync } from 'expo-contacts'
// biome-ignore lint/correctness/useReactNativePlatformComponents: only Android's branch uses it
import { PermissionsAndroid, Platform, type Rationale } from 'react-native'
import { type PermissionStatus, permissionStatusOf } from 'src/platform/PermissionStatus'

export const contacts = {
  permission: async (): Promise<PermissionStatus> =>
    permissionStatusOf(await getPermissionsAsync()),

  /** @param rationale what Android shows to someone who has refused before. */
  async requestPermission(rationale: Rationale): Promise<PermissionStatus> {
    if (Platform.OS !== 'android') return permissionStatusOf(await requestPermissionsAsync())
    const answer = await PermissionsAndroid.request('android.permission.READ_CONTACTS', rationale)
    return answer === 'never_ask_again' ? 'blocked' : answer
  },

  /** Those that have a name. Needs the permission. */
  async getAllContacts() {
    const all = await Contact.getAllDetails([
      ContactField.GIVEN_NAME,
      ContactField.MIDDLE_NAME,
      ContactField.FAMILY_NAME,
      ContactField.COMPANY,
      ContactField.PHONES,
    ])
    return all
      .map(({ id, givenName, middleName, familyName, company, phones }) => ({
        recordID: id,
        displayName: [givenName, middleName, familyName].filter(Boolean).join(' ') || company,
        phoneNumbers: (phones ?? []).flatMap(({ number }) => (number ? [{ number }] : [])),
      }))
      .filter(({ displayName }) => displayName)
  },
}
