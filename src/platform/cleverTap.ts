import CleverTap from 'clevertap-react-native'
import { DEFAULT_TESTNET, keyOrUndefined } from 'src/config'
import { serviceKeysByNetwork } from 'src/serviceKeys'

/** The engagement service's client, in a build that has its account. */
export const cleverTap = keyOrUndefined(
  serviceKeysByNetwork,
  DEFAULT_TESTNET,
  'CLEVERTAP_ACCOUNT_ID'
)
  ? CleverTap
  : undefined
