/** A browser has no address book. */
export const contacts: typeof import('./contacts').contacts = {
  permission: async () => 'unavailable',
  getAllContacts: async () => [],
  requestPermission: async () => 'unavailable',
}
