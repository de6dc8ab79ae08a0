import { createAction } from '@reduxjs/toolkit'
import type { SwapStartPayload, SwapSuccessPayload } from 'src/swap/types'

export const swapStart = createAction<SwapStartPayload>('swap/swapStart')
export const swapSuccess = createAction<SwapSuccessPayload>('swap/swapSuccess')

// These carry the swap's id.
export const swapError = createAction<string>('swap/swapError')
export const swapCancel = createAction<string>('swap/swapCancel')
/** The swap may still be mined; the feed will tell. */
export const swapStillPending = createAction<string>('swap/swapStillPending')
