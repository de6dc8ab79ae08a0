/** The browser names the two buttons itself. */
export const askToConfirm: typeof import('./confirm').askToConfirm = async ({ title, message }) =>
  window.confirm(`${title}\n\n${message}`)
