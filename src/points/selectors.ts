import { createSelector } from '@reduxjs/toolkit'
import type { OfferedActivity, PointsActivityId, PointsHistoryItem } from 'src/points/types'
import type { StoreState } from 'src/store/StoreState'

export const nextPageUrlSelector = (state: StoreState) => state.points.nextPageUrl
export const pointsHistoryStatusSelector = (state: StoreState) => state.points.getHistoryStatus
export const trackOnceActivitiesSelector = (state: StoreState) => state.points.trackOnceActivities
export const pointsConfigStatusSelector = (state: StoreState) => state.points.pointsConfigStatus
export const pendingPointsEventsSelector = (state: StoreState) => state.points.pendingPointsEvents
export const pointsBalanceSelector = (state: StoreState) => state.points.pointsBalance
export const pointsBalanceStatusSelector = (state: StoreState) => state.points.pointsBalanceStatus
export const pointsIntroHasBeenDismissedSelector = (state: StoreState) =>
  state.points.introHasBeenDismissed

export const pointsHistorySelector = createSelector(
  (state: StoreState) => state.points.pointsHistory,
  (history): PointsHistoryItem[] =>
    history.map(({ createdAt, ...record }) => ({ ...record, timestamp: Date.parse(createdAt) }))
)

export const pointsActivitiesSelector = createSelector(
  [(state: StoreState) => state.points.pointsConfig, trackOnceActivitiesSelector],
  ({ activitiesById }, trackOnce): OfferedActivity[] =>
    Object.entries(activitiesById).map(([id, activity]) => {
      const activityId = id as PointsActivityId
      return { ...activity, activityId, completed: trackOnce[activityId] ?? false }
    })
)
