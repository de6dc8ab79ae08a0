type OnUncaughtError = typeof import('./uncaughtErrors').onUncaughtError

// A page goes on after an error, so none is fatal.
export const onUncaughtError: OnUncaughtError = (handler) => {
  window.addEventListener('error', ({ error, message }) => handler(error ?? message, false))
  window.addEventListener('unhandledrejection', ({ reason }) => handler(reason, false))
}
