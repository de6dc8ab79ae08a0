/** A browser has no address book. */
export const contacts: typeof import('./contacts').contacts = {
  permission: async () => 'unavailable',
  requestPermission: async () => 'unavailable',
}
