import type { Service } from '../service'

/** Positions in other apps. There are no such apps on the local chains, so no wallet holds any. */
export const hooksService = (): Service => ({
  routes: {
    'GET /api/hooks-api/getPositions': () => ({ data: [] }),
    'GET /api/hooks-api/getEarnPositions': () => ({ data: [] }),
    'GET /api/hooks-api/v2/getShortcuts': () => ({ data: [] }),
  },
})
