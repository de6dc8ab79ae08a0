import { getApps } from '@react-native-firebase/app'
import { getAuth, signInAnonymously, signOut } from '@react-native-firebase/auth'

/** The nameless user that stands for the wallet with Firebase. */
export const firebaseAuth = {
  /** Gives the user's id, which stays the same until the sign-out. */
  signIn: async (): Promise<string | undefined> => (await signInAnonymously(getAuth())).user?.uid,

  async signOut(): Promise<void> {
    if (getApps().length > 0 && getAuth().currentUser) {
      await signOut(getAuth())
    }
  },
}
