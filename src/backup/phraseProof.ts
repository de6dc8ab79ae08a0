let isProven = false

/**
 * The user has just put the recovery phrase in order, and so may remove the wallet. Kept here, not in a
 * route parameter: those can come from a link.
 */
export function phraseProven() {
  isProven = true
}

/** Whether that has happened; each proof serves once. */
export function takePhraseProof(): boolean {
  const wasProven = isProven
  isProven = false
  return wasProven
}
