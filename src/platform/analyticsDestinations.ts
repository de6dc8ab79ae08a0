import { getApps } from '@react-native-firebase/app'
import { AdjustDestination } from 'src/platform/adjustDestination'
import { FirebaseDestination } from 'src/platform/firebaseDestination'

/** The services that the phone sends events to by their own clients. */
export function analyticsDestinations({ withFirebase }: { withFirebase: boolean }) {
  // Without its settings file in the build there is no Firebase app to send anything to.
  const hasFirebase = withFirebase && getApps().length > 0
  return [new AdjustDestination(), ...(hasFirebase ? [new FirebaseDestination()] : [])]
}
