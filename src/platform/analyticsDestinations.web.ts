/** A browser has none of the destinations' own clients; the service passes events on to them itself. */
export const analyticsDestinations: typeof import('./analyticsDestinations').analyticsDestinations =
  () => []
