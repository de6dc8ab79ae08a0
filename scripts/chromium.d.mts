/**
 * Types for chromium.mjs, where `undefined` means that no executable browser was found.
 */
export function chromiumPath(): string | undefined
export function ensureChromium(): void
