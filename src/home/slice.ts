/*
 * Holds the home screen's state and changes it in answer to actions that are declared elsewhere.
 * Notifications are replaced with each delivery, except for the dismissals, which are carried over
 * by id. An NFT celebration enters the state whole and then moves through its statuses; the later
 * steps change the existing record and do nothing if there is none.
 */
import { createSlice } from '@reduxjs/toolkit'
import {
  celebratedNftFound,
  cleverTapInboxMessagesReceived,
  dismissNotification,
  nftCelebrationDisplayed,
  nftRewardDisplayed,
  nftRewardReadyToDisplay,
  setLoading,
  updateNotifications,
  visitHome,
} from 'src/home/actions'
import {
  type CleverTapInboxMessage,
  DEFAULT_PRIORITY,
  type NftCelebrationInfo,
  NftCelebrationStatus,
  type RemoteNotification,
} from 'src/home/types'

type Notifications = Record<string, RemoteNotification | undefined>

export interface State {
  /** The balances are being refreshed because the user asked for it. */
  loading: boolean
  notifications: Notifications
  cleverTapInboxMessages: CleverTapInboxMessage[]
  hasVisitedHome: boolean
  nftCelebration: NftCelebrationInfo | null
}

const initialState: State = {
  loading: false,
  notifications: {},
  cleverTapInboxMessages: [],
  hasVisitedHome: false,
  nftCelebration: null,
}

export const { reducer } = createSlice({
  name: 'home',
  initialState,
  reducers: {},
  // The cases write to the state directly because createSlice hands them an Immer draft.
  extraReducers: (builder) =>
    builder
      .addCase(setLoading, (state, { payload }) => {
        state.loading = payload.loading
      })
      .addCase(updateNotifications, (state, { payload }) => {
        // A replacement, not a merge: an id that the delivery lacks disappears, and its dismissal
        // with it.
        state.notifications = received(payload.notifications, state.notifications)
      })
      .addCase(dismissNotification, (state, { payload }) => {
        const notification = state.notifications[payload.id]
        // An unknown id is ignored. The card stays in the record, so that the next delivery can
        // find the flag.
        if (notification) notification.dismissed = true
      })
      .addCase(visitHome, (state) => {
        state.hasVisitedHome = true
      })
      .addCase(cleverTapInboxMessagesReceived, (state, { payload }) => {
        state.cleverTapInboxMessages = payload.messages
      })
      .addCase(celebratedNftFound, (state, { payload }) => {
        // Overwrites any earlier celebration, whatever its status was.
        state.nftCelebration = {
          ...payload,
          status: NftCelebrationStatus.celebrationReadyToDisplay,
        }
      })
      .addCase(nftCelebrationDisplayed, (state) => {
        changeCelebration(state, { status: NftCelebrationStatus.celebrationDisplayed })
      })
      .addCase(nftRewardReadyToDisplay, (state, { payload }) => {
        // The status comes after the spread, so it wins over one among the synced values.
        changeCelebration(state, {
          ...payload.valuesToSync,
          status: payload.showReminder
            ? NftCelebrationStatus.reminderReadyToDisplay
            : NftCelebrationStatus.rewardReadyToDisplay,
        })
      })
      .addCase(nftRewardDisplayed, (state) => {
        // The present status tells which sheet was shown: a ready reminder becomes
        // reminderDisplayed, and any other status becomes rewardDisplayed.
        changeCelebration(state, {
          status:
            state.nftCelebration?.status === NftCelebrationStatus.reminderReadyToDisplay
              ? NftCelebrationStatus.reminderDisplayed
              : NftCelebrationStatus.rewardDisplayed,
        })
      }),
})

/** The sender's cards as they are now. Whether one is dismissed, only this device knows. */
function received(
  delivered: Record<string, RemoteNotification | null | undefined>,
  known: Notifications
): Notifications {
  const notifications: Notifications = {}
  for (const [id, notification] of Object.entries(delivered)) {
    const earlier = known[id]
    if (notification) {
      // Later spreads win. A card without a priority gets 20, one with priority 5 keeps 5, and the
      // dismissal known here replaces a delivered one. For a new id the last spread adds nothing.
      notifications[id] = {
        priority: DEFAULT_PRIORITY,
        ...notification,
        ...(earlier && { dismissed: earlier.dismissed }),
      }
    }
  }
  return notifications
}

/**
 * Changes only the fields given; the others keep their values.
 */
function changeCelebration(state: State, changes: Partial<NftCelebrationInfo>) {
  if (state.nftCelebration) Object.assign(state.nftCelebration, changes)
}
