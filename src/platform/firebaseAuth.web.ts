/** In the browser nobody signs in, so there is nobody to sign out. */
export const firebaseAuth: typeof import('./firebaseAuth').firebaseAuth = {
  signOut: async () => {},
}
