import { Contact, ContactField, getPermissionsAsync, requestPermissionsAsync } from 'expo-contacts'
import {
  // biome-ignore lint/correctness/useReactNativePlatformComponents: only Android's branch uses it
  PermissionsAndroid,
  Platform,
  type TurboModule,
  TurboModuleRegistry,
} from 'react-native'
import { askToConfirm, type Question } from 'src/platform/confirm'
import { type PermissionStatus, permissionStatusOf } from 'src/platform/PermissionStatus'

const READ_CONTACTS = 'android.permission.READ_CONTACTS'

interface AndroidPermissions extends TurboModule {
  shouldShowRequestPermissionRationale(permission: string): Promise<boolean>
}

/** React Native's own dialog of reasons goes on to ask the system whichever button is pressed. */
async function isWilling(reasons: Question) {
  const android = TurboModuleRegistry.get<AndroidPermissions>('PermissionsAndroid')
  const mustExplain = await android?.shouldShowRequestPermissionRationale(READ_CONTACTS)
  return !mustExplain || askToConfirm(reasons)
}

export const contacts = {
  permission: async (): Promise<PermissionStatus> =>
    permissionStatusOf(await getPermissionsAsync()),

  /** @param reasons what Android's users read when they have refused before. */
  async requestPermission(reasons: Question): Promise<PermissionStatus> {
    if (Platform.OS !== 'android') return permissionStatusOf(await requestPermissionsAsync())
    if (!(await isWilling(reasons))) return 'denied'
    const answer = await PermissionsAndroid.request(READ_CONTACTS)
    return answer === 'never_ask_again' ? 'blocked' : answer
  },

  /** On iPhones only those that have a name. Needs the permission. */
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
      .filter(({ displayName }) => displayName || Platform.OS !== 'ios')
  },
}
