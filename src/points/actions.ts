import { createAction } from '@reduxjs/toolkit'
import type { PointsEvent } from 'src/points/types'

export const trackPointsEvent = createAction<PointsEvent>('points/trackPointsEvent')

/** Asks for the activities, the balance and the first page of the history anew. */
export const pointsDataRefreshStarted = createAction('points/pointsDataRefreshStarted')
