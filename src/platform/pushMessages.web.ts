/** The browser has no push messages, and doesn't ask for them. */
export const pushMessages: typeof import('./pushMessages').pushMessages = () => undefined
