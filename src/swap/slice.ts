import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import { updateRemoteConfigValues } from 'src/app/actions'
import { swapCancel, swapError, swapStart, swapStillPending, swapSuccess } from 'src/swap/actions'
import type { CurrentSwap } from 'src/swap/types'

const LAST_SWAPPED_TO_STORE = 10

export interface State {
  currentSwap: CurrentSwap | null
  /** In percent. */
  priceImpactWarningThreshold: number
  /** Token ids, oldest first. */
  lastSwapped: string[]
}

const initialState: State = { currentSwap: null, priceImpactWarningThreshold: 4, lastSwapped: [] }

/** The outcome of a swap that a newer one has replaced changes nothing. */
function end({ currentSwap }: State, id: string, status: CurrentSwap['status']) {
  if (currentSwap?.id === id) currentSwap.status = status
}

function updateLastSwappedTokens(state: State, tokenIds: string[]) {
  const others = state.lastSwapped.filter((id) => !tokenIds.includes(id))
  state.lastSwapped = [...others, ...new Set(tokenIds)].slice(-LAST_SWAPPED_TO_STORE)
}

export const { reducer } = createSlice({
  name: 'swap',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(updateRemoteConfigValues, (state, { payload }) => {
        state.priceImpactWarningThreshold = payload.configValues.priceImpactWarningThreshold
      })
      .addCase(swapStart, (state, { payload }) => {
        state.currentSwap = { id: payload.swapId, status: 'started' }
      })
      .addCase(swapSuccess, (state, { payload }) => {
        end(state, payload.swapId, 'success')
        updateLastSwappedTokens(state, [payload.fromTokenId, payload.toTokenId])
      })
      .addCase(swapError, (state, { payload }) => end(state, payload, 'error'))
      .addMatcher(isAnyOf(swapCancel, swapStillPending), (state, { payload }) =>
        end(state, payload, 'idle')
      ),
})
