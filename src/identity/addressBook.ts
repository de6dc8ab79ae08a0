import { importContacts } from 'src/identity/actions'
import { contacts } from 'src/platform/contacts'
import { setPhoneRecipientCache } from 'src/recipients/actions'
import { dispatch } from 'src/store/currentStore'

/** Only looks: asking is up to the screen that has a reason to give. */
export const hasGrantedContactsPermission = async () => (await contacts.permission()) === 'granted'

/** Reads the address book anew where that is allowed, and forgets it where it no longer is: a number may be corrected. */
export async function importAllowedContacts() {
  const permission = await contacts.permission()
  if (permission === 'granted') dispatch(importContacts())
  else if (permission !== 'unavailable') dispatch(setPhoneRecipientCache({}))
}
