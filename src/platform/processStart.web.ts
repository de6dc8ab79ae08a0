/**
 * Takes the page's time origin, already in ms since the epoch.
 */
export const processStartedAt: typeof import('./processStart').processStartedAt =
  performance.timeOrigin
