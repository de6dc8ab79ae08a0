import { contacts } from 'src/platform/contacts'

/** Only looks: asking is up to the screen that has a reason to give. */
export const hasGrantedContactsPermission = async () => (await contacts.permission()) === 'granted'
