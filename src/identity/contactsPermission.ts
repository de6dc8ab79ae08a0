import { importContacts } from 'src/identity/actions'
import { contacts } from 'src/platform/contacts'
import { dispatch } from 'src/store/currentStore'

/** Only looks: asking is up to the screen that has a reason to give. */
export const hasGrantedContactsPermission = async () => (await contacts.permission()) === 'granted'

/** Reads the address book anew where that is allowed already. */
export async function importAllowedContacts() {
  if (await hasGrantedContactsPermission()) dispatch(importContacts())
}
