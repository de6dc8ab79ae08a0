interface Navigation {
  addListener: (event: 'blur' | 'focus', listener: () => void) => () => void
}

/** Whoever comes back to a screen goes on from where they left it. Only a browser's keyboard has such a place. */
export const keepFocus = (_screen: Navigation): (() => void) | undefined => undefined
