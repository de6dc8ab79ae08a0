/** Browsers have no such question. */
export const trackingPermission: typeof import('./trackingPermission').trackingPermission = {
  isNeeded: false,
  status: async () => 'unavailable',
  request: async () => 'unavailable',
}
