/** Phones keep the caret by themselves. */
export const keepCaret = undefined
