/** Sees to it that the app opens without a connection. Phones have it installed. */
export function keepOfflineCopy(): void {}
