import type { UnknownAction } from '@reduxjs/toolkit'
import { Actions, type ActionTypes } from 'src/home/actions'
import {
  type CleverTapInboxMessage,
  DEFAULT_PRIORITY,
  type NftCelebrationInfo,
  NftCelebrationStatus,
  type RemoteNotification,
} from 'src/home/types'
import { getRehydratePayload, REHYDRATE, type RehydrateAction } from 'src/store/rehydrate'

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

export function homeReducer(state: State = initialState, unknownAction: UnknownAction): State {
  const action = unknownAction as ActionTypes | RehydrateAction
  switch (action.type) {
    case REHYDRATE:
      return { ...state, ...getRehydratePayload<State>(action, 'home'), loading: false }
    case Actions.SET_LOADING:
      return { ...state, loading: action.loading }
    case Actions.UPDATE_NOTIFICATIONS:
      return { ...state, notifications: received(action.notifications, state.notifications) }
    case Actions.DISMISS_NOTIFICATION: {
      const notification = state.notifications[action.id]
      return notification
        ? {
            ...state,
            notifications: {
              ...state.notifications,
              [action.id]: { ...notification, dismissed: true },
            },
          }
        : state
    }
    case Actions.VISIT_HOME:
      return { ...state, hasVisitedHome: true }
    case Actions.CLEVERTAP_INBOX_MESSAGES_RECEIVED:
      return { ...state, cleverTapInboxMessages: action.messages }
    case Actions.CELEBRATED_NFT_FOUND: {
      const { type: _, ...found } = action
      return {
        ...state,
        nftCelebration: { ...found, status: NftCelebrationStatus.celebrationReadyToDisplay },
      }
    }
    case Actions.NFT_CELEBRATION_DISPLAYED:
      return withCelebration(state, { status: NftCelebrationStatus.celebrationDisplayed })
    case Actions.NFT_REWARD_READY_TO_DISPLAY:
      return withCelebration(state, {
        ...action.valuesToSync,
        status: action.showReminder
          ? NftCelebrationStatus.reminderReadyToDisplay
          : NftCelebrationStatus.rewardReadyToDisplay,
      })
    case Actions.NFT_REWARD_DISPLAYED:
      return withCelebration(state, {
        status:
          state.nftCelebration?.status === NftCelebrationStatus.reminderReadyToDisplay
            ? NftCelebrationStatus.reminderDisplayed
            : NftCelebrationStatus.rewardDisplayed,
      })
    default:
      return state
  }
}

/** The sender's cards as they are now. Whether one is dismissed, only this device knows. */
function received(
  delivered: Record<string, RemoteNotification | null | undefined>,
  known: Notifications
): Notifications {
  const notifications: Notifications = {}
  for (const [id, notification] of Object.entries(delivered)) {
    const earlier = known[id]
    if (notification) {
      notifications[id] = {
        priority: DEFAULT_PRIORITY,
        ...notification,
        ...(earlier && { dismissed: earlier.dismissed }),
      }
    }
  }
  return notifications
}

const withCelebration = (state: State, changes: Partial<NftCelebrationInfo>): State =>
  state.nftCelebration
    ? { ...state, nftCelebration: { ...state.nftCelebration, ...changes } }
    : state
