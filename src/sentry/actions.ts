export enum Actions {
  INITIALIZE_SENTRY_USER_CONTEXT = 'SENTRY/INITIALIZE_SENTRY_USER_CONTEXT',
}

export const initializeSentryUserContext = () => ({
  type: Actions.INITIALIZE_SENTRY_USER_CONTEXT as const,
})
