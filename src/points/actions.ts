import { createAction } from '@reduxjs/toolkit'

/** Something that earns points; each kind comes with fields of its own. */
export interface SwapPointsEvent {
  activityId: 'swap'
  transactionHash: string
  networkId: string
  fromTokenId: string
  toTokenId: string
}

export const trackPointsEvent = createAction<SwapPointsEvent>('points/trackPointsEvent')
