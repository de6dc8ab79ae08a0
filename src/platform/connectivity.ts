import NetInfo, { type NetInfoState } from '@react-native-community/netinfo'
import { getIpAddress } from 'react-native-device-info'

export interface Connectivity {
  isConnected(): Promise<boolean>
  /** Tells every change. Gives the function that ends it. */
  subscribe(listener: (isConnected: boolean) => void): () => void
  /** The device's own address, as far as it is known. */
  ipAddress(): Promise<string | null>
}

// On iPhones the library would ask a search engine every minute whether it can be reached.
NetInfo.configure({ reachabilityShouldRun: () => false })

// Any kind of connection counts, also one that the phone can't name.
const isConnected = ({ type }: NetInfoState) => type !== 'none'

export const connectivity: Connectivity = {
  isConnected: async () => isConnected(await NetInfo.fetch()),
  subscribe: (listener) => NetInfo.addEventListener((state) => listener(isConnected(state))),
  ipAddress: () => getIpAddress(),
}
