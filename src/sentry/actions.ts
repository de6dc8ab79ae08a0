import { createAction } from '@reduxjs/toolkit'

export const initializeSentryUserContext = createAction('SENTRY/INITIALIZE_SENTRY_USER_CONTEXT')
