/*
 * Keeps what the service reported about positions and shortcuts, and a record of each triggered
 * run under its reward's id. A fetch goes from loading to success or error, and earlier data stays
 * in place until new data arrives. A run starts as loading, becomes pendingAccept when its
 * transactions arrive and accepting when it is executed, receives a hash once sent, and ends as
 * success or error. Updates to a run look it up by id and do nothing when there is none. A new
 * service or account wipes the reports but not the runs.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import type {
  Position,
  RawShortcutTransaction,
  Shortcut,
  ShortcutStatus,
  TriggeredShortcut,
} from 'src/positions/types'
import { rehydrate } from 'src/store/rehydrate'
import { transactionSettled } from 'src/transactions/slice'
import { setAccount } from 'src/web3/actions'
import type { NetworkId } from 'src/web3/networks'

type Status = 'idle' | 'loading' | 'success' | 'error'

export interface State {
  /** What the wallet has, then the pools that it could earn with. */
  positions: Position[]
  /** Which of them are pools to earn with. */
  earnPositionIds: string[]
  status: Status
  /** In ms. */
  positionsFetchedAt?: number
  /** The wallet may have more positions: some have never been readable. */
  hasGaps: boolean
  shortcuts: Shortcut[]
  shortcutsStatus: Status
  /** Where app makers have the wallet ask for positions while they try out their own. */
  previewApiUrl: string | null
  /** By the id of the reward that the shortcut claims. */
  triggeredShortcutsStatus: Record<string, TriggeredShortcut>
}

const initialState: State = {
  positions: [],
  earnPositionIds: [],
  status: 'idle',
  hasGaps: false,
  shortcuts: [],
  shortcutsStatus: 'idle',
  previewApiUrl: null,
  triggeredShortcutsStatus: {},
}

/**
 * Handed to the service as a whole; the run itself keeps only the app, the network and the
 * shortcut from it.
 */
interface TriggerShortcutData {
  address: string
  appId: string
  networkId: NetworkId
  positionId: string
  positionAddress: string
  shortcutId: string
}

/**
 * Leaves earnPositionIds as they are: they only select among the positions, and with none left
 * they select nothing.
 */
function forgetReports(state: State) {
  state.positions = []
  // Has to go along with the positions, or a failed fetch afterwards would pass for one that still
  // has earlier results to stand on, and hasGaps would stay false.
  state.positionsFetchedAt = undefined
  state.status = 'idle'
  state.hasGaps = false
  state.shortcuts = []
  state.shortcutsStatus = 'idle'
}

/** What one service reported says nothing about what another one would. */
function switchService(state: State, previewApiUrl: string | null) {
  forgetReports(state)
  state.previewApiUrl = previewApiUrl
}

function setShortcutStatus(state: State, rewardId: string, status: ShortcutStatus) {
  // A run can be gone by the time its update comes, so a missing one is ignored and not created.
  const triggered = state.triggeredShortcutsStatus[rewardId]
  if (triggered) triggered.status = status
}

/** The claim may be mined at any time. */
export const isOut = ({ status, hash }: TriggeredShortcut) => status === 'accepting' && !!hash

const slice = createSlice({
  name: 'positions',
  initialState,
  reducers: {
    // The positions stay, so a refresh doesn't empty what is derived from them.
    fetchPositionsStart: (state) => {
      state.status = 'loading'
    },
    // Replaces the whole list instead of merging, so positions missing from the new report
    // disappear. A report that doesn't mention gaps clears the flag.
    fetchPositionsSuccess: (
      state,
      {
        payload,
      }: PayloadAction<{
        positions: Position[]
        earnPositionIds: string[]
        fetchedAt: number
        hasGaps?: boolean
      }>
    ) => ({
      ...state,
      positions: payload.positions,
      earnPositionIds: payload.earnPositionIds,
      positionsFetchedAt: payload.fetchedAt,
      status: 'success',
      hasGaps: !!payload.hasGaps,
    }),
    // Positions, ids and fetch time are left untouched, so the age of what is kept can still be
    // told.
    fetchPositionsFailure: (state, _action: PayloadAction<Error>) => {
      state.status = 'error'
      // After an earlier success the positions known from it stand.
      if (!state.positionsFetchedAt) state.hasGaps = true
    },
    fetchShortcutsStart: (state) => {
      state.shortcutsStatus = 'loading'
    },
    fetchShortcutsSuccess: (state, { payload }: PayloadAction<Shortcut[]>) => {
      state.shortcuts = payload
      state.shortcutsStatus = 'success'
    },
    // Shortcuts from an earlier success remain usable; only the status tells that the latest
    // request failed.
    fetchShortcutsFailure: (state, _action: PayloadAction<Error>) => {
      state.shortcutsStatus = 'error'
    },
    previewModeEnabled: (state, { payload }: PayloadAction<string>) =>
      switchService(state, payload),
    previewModeDisabled: (state) => switchService(state, null),
    triggerShortcut: (
      state,
      {
        payload: { id, appName, appImage, data },
      }: PayloadAction<{ id: string; appName: string; appImage: string; data: TriggerShortcutData }>
    ) => {
      // Replaces any earlier run for the same reward, including its hash. A second try therefore
      // can't be taken for a claim that is already out.
      state.triggeredShortcutsStatus[id] = {
        status: 'loading',
        appName,
        appImage,
        transactions: [],
        appId: data.appId,
        networkId: data.networkId,
        shortcutId: data.shortcutId,
      }
    },
    triggerShortcutSuccess: (
      state,
      { payload }: PayloadAction<{ id: string; transactions: RawShortcutTransaction[] }>
    ) => {
      const triggered = state.triggeredShortcutsStatus[payload.id]
      if (triggered) {
        // Status and transactions change in one step, so pendingAccept implies that the service's
        // answer is there.
        triggered.status = 'pendingAccept'
        triggered.transactions = payload.transactions
      }
    },
    triggerShortcutFailure: (state, { payload }: PayloadAction<string>) =>
      setShortcutStatus(state, payload, 'error'),
    // The run is accepting but has no hash yet, so isOut is still false. If the app ends in this
    // gap, the run is dropped at the next start.
    executeShortcut: (
      state,
      {
        payload,
      }: PayloadAction<{ id: string; preparedTransactions: SerializablePreparedTransaction[] }>
    ) => setShortcutStatus(state, payload.id, 'accepting'),
    // Status accepting plus this hash is what isOut looks for, and so what lets a claim be
    // followed after a restart.
    executeShortcutSent: (state, { payload }: PayloadAction<{ id: string; hash: string }>) => {
      const triggered = state.triggeredShortcutsStatus[payload.id]
      if (triggered) triggered.hash = payload.hash
    },
    // The run stays in the record with its transactions; only its status goes back to idle.
    denyExecuteShortcut: (state, { payload }: PayloadAction<string>) =>
      setShortcutStatus(state, payload, 'idle'),
    executeShortcutSuccess: (state, { payload }: PayloadAction<string>) =>
      setShortcutStatus(state, payload, 'success'),
    executeShortcutFailure: (state, { payload }: PayloadAction<string>) =>
      setShortcutStatus(state, payload, 'error'),
  },
  // These cases answer actions from outside the slice: a new account, a settled transaction and
  // the restored state.
  extraReducers: (builder) =>
    builder
      .addCase(setAccount, forgetReports) // on the wallet before
      .addCase(transactionSettled, (state, { payload: { hash, end } }) => {
        // After a restart nobody could tell any more that the claim was lost.
        for (const run of Object.values(state.triggeredShortcutsStatus)) {
          // Only a bad end is recorded here; success comes from executeShortcutSuccess. A run that
          // was never sent has no hash and so can't match.
          if (run.hash === hash && end !== 'success') run.status = 'error'
        }
      })
      .addCase(rehydrate, (state) => {
        // Whatever was under way ended with the app, but for claims that are out.
        state.triggeredShortcutsStatus = Object.fromEntries(
          Object.entries(state.triggeredShortcutsStatus).filter(([, run]) => isOut(run))
        )
      }),
})

export const {
  fetchPositionsStart,
  fetchPositionsSuccess,
  fetchPositionsFailure,
  fetchShortcutsStart,
  fetchShortcutsSuccess,
  fetchShortcutsFailure,
  previewModeEnabled,
  previewModeDisabled,
  triggerShortcut,
  triggerShortcutSuccess,
  triggerShortcutFailure,
  executeShortcut,
  executeShortcutSent,
  denyExecuteShortcut,
  executeShortcutSuccess,
  executeShortcutFailure,
} = slice.actions
export const { reducer } = slice
