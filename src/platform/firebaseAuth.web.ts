/*
 * Gives browsers the phones' sign-in interface, backed by `firebaseSession`.
 */
import { endSession, startSession } from 'src/platform/firebaseSession'

export const firebaseAuth: typeof import('./firebaseAuth').firebaseAuth = {
  signIn: startSession,
  signOut: endSession,
}
