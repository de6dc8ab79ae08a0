import type {
  CleverTapInboxMessage,
  NftCelebrationInfo,
  NftReward,
  RemoteNotification,
} from 'src/home/types'

export enum Actions {
  SET_LOADING = 'HOME/SET_LOADING',
  UPDATE_NOTIFICATIONS = 'HOME/UPDATE_NOTIFICATIONS',
  DISMISS_NOTIFICATION = 'HOME/DISMISS_NOTIFICATION',
  REFRESH_BALANCES = 'HOME/REFRESH_BALANCES',
  VISIT_HOME = 'HOME/VISIT_HOME',
  CLEVERTAP_INBOX_MESSAGES_RECEIVED = 'HOME/CLEVERTAP_INBOX_MESSAGES_RECEIVED',
  CELEBRATED_NFT_FOUND = 'HOME/CELEBRATED_NFT_FOUND',
  NFT_CELEBRATION_DISPLAYED = 'HOME/NFT_CELEBRATION_DISPLAYED',
  NFT_REWARD_READY_TO_DISPLAY = 'HOME/NFT_REWARD_READY_TO_DISPLAY',
  NFT_REWARD_DISPLAYED = 'HOME/NFT_REWARD_DISPLAYED',
}

export const setLoading = (loading: boolean) => ({ type: Actions.SET_LOADING as const, loading })

/** @param notifications all that the sender holds now, by id; gaps are possible. */
export const updateNotifications = (
  notifications: Record<string, RemoteNotification | null | undefined>
) => ({ type: Actions.UPDATE_NOTIFICATIONS as const, notifications })

export const dismissNotification = (id: string) => ({
  type: Actions.DISMISS_NOTIFICATION as const,
  id,
})

export const refreshAllBalances = () => ({ type: Actions.REFRESH_BALANCES as const })

export const visitHome = () => ({ type: Actions.VISIT_HOME as const })

export const cleverTapInboxMessagesReceived = (messages: CleverTapInboxMessage[]) => ({
  type: Actions.CLEVERTAP_INBOX_MESSAGES_RECEIVED as const,
  messages,
})

export const celebratedNftFound = ({
  networkId,
  contractAddress,
  rewardExpirationDate,
  rewardReminderDate,
  deepLink,
}: Omit<NftCelebrationInfo, 'status'>) => ({
  type: Actions.CELEBRATED_NFT_FOUND as const,
  networkId,
  contractAddress,
  rewardExpirationDate,
  rewardReminderDate,
  deepLink,
})

export const nftCelebrationDisplayed = () => ({ type: Actions.NFT_CELEBRATION_DISPLAYED as const })

export const nftRewardReadyToDisplay = ({
  showReminder,
  valuesToSync: { rewardExpirationDate, rewardReminderDate, deepLink },
}: {
  showReminder: boolean
  valuesToSync: NftReward
}) => ({
  type: Actions.NFT_REWARD_READY_TO_DISPLAY as const,
  showReminder,
  valuesToSync: { rewardExpirationDate, rewardReminderDate, deepLink },
})

export const nftRewardDisplayed = () => ({ type: Actions.NFT_REWARD_DISPLAYED as const })

export type ActionTypes = ReturnType<
  | typeof setLoading
  | typeof updateNotifications
  | typeof dismissNotification
  | typeof refreshAllBalances
  | typeof visitHome
  | typeof cleverTapInboxMessagesReceived
  | typeof celebratedNftFound
  | typeof nftCelebrationDisplayed
  | typeof nftRewardReadyToDisplay
  | typeof nftRewardDisplayed
>
