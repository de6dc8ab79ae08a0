import type { NetworkId } from 'src/web3/networks'

export enum NotificationType {
  celo_asset_education = 'celo_asset_education',
  verification_prompt = 'verification_prompt',
  backup_prompt = 'backup_prompt',
  keyless_backup_prompt = 'keyless_backup_prompt',
  remote_notification = 'remote_notification',
  clevertap_notification = 'clevertap_notification',
}

export enum NotificationBannerCTATypes {
  accept = 'accept',
  decline = 'decline',
  pay = 'pay',
  remote_notification_cta = 'remote_notification_cta',
}

/** How far the campaign around an NFT has gone on this device. */
export enum NftCelebrationStatus {
  celebrationReadyToDisplay = 'celebrationReadyToDisplay',
  celebrationDisplayed = 'celebrationDisplayed',
  rewardReadyToDisplay = 'rewardReadyToDisplay',
  rewardDisplayed = 'rewardDisplayed',
  reminderReadyToDisplay = 'reminderReadyToDisplay',
  reminderDisplayed = 'reminderDisplayed',
}

/** The place of a notification that gives none. */
export const DEFAULT_PRIORITY = 20

/** A card that the maker sends to everyone whom its conditions cover. */
export interface RemoteNotification {
  /** By language code in lower case, such as "es-419" or "es"; "en" stands in for all others. */
  content: Record<string, { body: string; cta: string; dismiss: string } | undefined>
  iconUrl?: string
  priority?: number
  /** On the home tab rather than in the notification centre. */
  showOnHomeScreen?: boolean
  ctaUri: string
  openExternal?: boolean
  /** The oldest and the newest version of the app that show the card. */
  minVersion?: string
  maxVersion?: string
  /** Two-letter codes. */
  countries?: string[]
  blockedCountries?: string[]
  /** Set on the device, never by the sender. */
  dismissed?: boolean
}

/** A card from the engagement service's inbox. */
export interface CleverTapInboxMessage {
  messageId: string
  header?: string
  text: string
  icon?: { uri: string }
  ctaText: string
  ctaUrl: string
  priority?: number
  openInExternalBrowser: boolean
}

export interface NftReward {
  /** The link that the reward's button opens. */
  deepLink: string
  /** ISO-8601 */
  rewardExpirationDate: string
  /** ISO-8601; from then on a reminder is offered. */
  rewardReminderDate: string
}

export interface NftCelebrationInfo extends NftReward {
  networkId: NetworkId
  contractAddress: string
  status: NftCelebrationStatus
}
