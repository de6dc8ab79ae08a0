/** A short notice at the bottom of the screen. iOS has none of its own. */
export function showNotice(_text: string): void {}
