/** The browser fetches an imported file when it is asked for, so it needs no assets. */
export const bundledJson: typeof import('./bundledJson').bundledJson = async (imported) =>
  imported as Exclude<typeof imported, number>
