import { createAction } from '@reduxjs/toolkit'
import type {
  CleverTapInboxMessage,
  NftCelebrationInfo,
  NftReward,
  RemoteNotification,
} from 'src/home/types'

export const setLoading = createAction('HOME/SET_LOADING', (loading: boolean) => ({
  payload: { loading },
}))

/** @param notifications all that the sender holds now, by id; gaps are possible. */
export const updateNotifications = createAction(
  'HOME/UPDATE_NOTIFICATIONS',
  (notifications: Record<string, RemoteNotification | null | undefined>) => ({
    payload: { notifications },
  })
)

export const dismissNotification = createAction('HOME/DISMISS_NOTIFICATION', (id: string) => ({
  payload: { id },
}))

export const refreshAllBalances = createAction('HOME/REFRESH_BALANCES')

export const visitHome = createAction('HOME/VISIT_HOME')

export const cleverTapInboxMessagesReceived = createAction(
  'HOME/CLEVERTAP_INBOX_MESSAGES_RECEIVED',
  (messages: CleverTapInboxMessage[]) => ({ payload: { messages } })
)

export const celebratedNftFound = createAction(
  'HOME/CELEBRATED_NFT_FOUND',
  ({
    networkId,
    contractAddress,
    rewardExpirationDate,
    rewardReminderDate,
    deepLink,
  }: Omit<NftCelebrationInfo, 'status'>) => ({
    payload: { networkId, contractAddress, rewardExpirationDate, rewardReminderDate, deepLink },
  })
)

export const nftCelebrationDisplayed = createAction('HOME/NFT_CELEBRATION_DISPLAYED')

export const nftRewardReadyToDisplay = createAction(
  'HOME/NFT_REWARD_READY_TO_DISPLAY',
  ({
    showReminder,
    valuesToSync: { rewardExpirationDate, rewardReminderDate, deepLink },
  }: {
    showReminder: boolean
    valuesToSync: NftReward
  }) => ({
    payload: { showReminder, valuesToSync: { rewardExpirationDate, rewardReminderDate, deepLink } },
  })
)

export const nftRewardDisplayed = createAction('HOME/NFT_REWARD_DISPLAYED')
