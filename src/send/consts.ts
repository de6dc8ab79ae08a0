/** How long a transfer must stay the same before the chain is asked for its fee. */
export const PREPARE_AFTER_MS = 250
