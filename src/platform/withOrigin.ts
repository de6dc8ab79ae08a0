import { Platform } from 'react-native'

/** A source for gateways that serve certain sites only. A browser names its page's origin itself. */
export const withOrigin = (uri: string, origin: string) =>
  Platform.OS === 'web' || !origin ? { uri } : { uri, headers: { origin } }
