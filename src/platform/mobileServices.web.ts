/**
 * In the browser both questions resolve to false without asking anything.
 */
type Facility = typeof import('./mobileServices')

export const mobileServices: Facility['mobileServices'] = {
  hasGoogle: async () => false,
  hasHuawei: async () => false,
}
