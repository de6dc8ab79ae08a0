/** Whether the user is in the app, as the operating system reports it. */
export enum AppState {
  Background = 'Background',
  Active = 'Active',
  Inactive = 'Inactive',
}

/** The user's answer to the offer of the multichain beta. */
export enum MultichainBetaStatus {
  NotSeen = 'NotSeen',
  OptedIn = 'OptedIn',
  OptedOut = 'OptedOut',
}

/** A link that came before the wallet was ready for it. */
export interface PendingDeepLink {
  url: string
  /** The link comes from a source that the app trusts, such as a push message. */
  isSecureOrigin: boolean
}
