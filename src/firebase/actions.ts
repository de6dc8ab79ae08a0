/*
 * Tells the rest of the app that the Firebase sign-in succeeded.
 */
import { createAction } from '@reduxjs/toolkit'

export const firebaseAuthorized = createAction('FIREBASE/AUTHORIZED')
