/** `denied` can still be asked for; `blocked` only in the phone's settings. */
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'limited' | 'unavailable'

/** From the answer of one of Expo's modules. */
export const permissionStatusOf = (answer: {
  granted: boolean
  canAskAgain: boolean
}): PermissionStatus => (answer.granted ? 'granted' : answer.canAskAgain ? 'denied' : 'blocked')
