import { getApps } from '@react-native-firebase/app'
import { DEFAULT_TESTNET, keyOrUndefined } from 'src/config'
import { AdjustDestination } from 'src/platform/adjustDestination'
import { CleverTapDestination } from 'src/platform/cleverTapDestination'
import { FirebaseDestination } from 'src/platform/firebaseDestination'
import { serviceKeysByNetwork } from 'src/serviceKeys'

/** The services that the phone sends events to by their own clients. */
export function analyticsDestinations({ withFirebase }: { withFirebase: boolean }) {
  // Without its settings file in the build there is no Firebase app to send anything to.
  const hasFirebase = withFirebase && getApps().length > 0
  const hasCleverTap = keyOrUndefined(serviceKeysByNetwork, DEFAULT_TESTNET, 'CLEVERTAP_ACCOUNT_ID')
  return [
    new AdjustDestination(),
    ...(hasCleverTap ? [new CleverTapDestination()] : []),
    ...(hasFirebase ? [new FirebaseDestination()] : []),
  ]
}
