/** Nothing of the error reporter loads before the first screen, and it hears clicks without a wrapper. */
export const reportingRoot: typeof import('./reportingRoot').reportingRoot = (Root) => Root
