import { getApps } from '@react-native-firebase/app'
import { getAuth, signOut } from '@react-native-firebase/auth'

/** The nameless user that stands for the wallet with Firebase. */
export const firebaseAuth = {
  async signOut(): Promise<void> {
    if (getApps().length > 0 && getAuth().currentUser) {
      await signOut(getAuth())
    }
  },
}
