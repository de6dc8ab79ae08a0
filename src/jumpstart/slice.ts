import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type {
  ConfirmedDeposit,
  Deposit,
  JumpstartClaimStatus,
  JumpstartTransactionStatus,
  Reclaim,
} from 'src/jumpstart/types'

interface State {
  claimStatus: JumpstartClaimStatus
  depositStatus: JumpstartTransactionStatus
  /** The beneficiary of the deposit that `depositStatus` tells of. */
  depositBeneficiary: string | null
  reclaimStatus: JumpstartTransactionStatus
  /** The hash of the deposit that `reclaimStatus` tells of. */
  reclaimedDeposit: string | null
  introHasBeenSeen: boolean
}

const initialState: State = {
  claimStatus: 'idle',
  depositStatus: 'idle',
  depositBeneficiary: null,
  reclaimStatus: 'idle',
  reclaimedDeposit: null,
  introHasBeenSeen: false,
}

// A transaction may end long after the user has left it and begun the next one, whose status it leaves alone.

const depositEnds =
  <Payload extends Pick<Deposit, 'beneficiaryAddress'>>(status: JumpstartTransactionStatus) =>
  (state: State, { payload }: PayloadAction<Payload>) => {
    if (payload.beneficiaryAddress === state.depositBeneficiary) state.depositStatus = status
  }

const reclaimEnds =
  (status: JumpstartTransactionStatus) =>
  (state: State, { payload }: PayloadAction<Pick<Reclaim, 'depositTxHash'>>) => {
    if (payload.depositTxHash === state.reclaimedDeposit) state.reclaimStatus = status
  }

const sets = (fields: Partial<State>) => (state: State) => ({ ...state, ...fields })

const slice = createSlice({
  name: 'jumpstart',
  initialState,
  reducers: {
    jumpstartClaimStarted: sets({ claimStatus: 'loading' }),
    jumpstartClaimSucceeded: sets({ claimStatus: 'idle' }),
    jumpstartClaimFailed: (state, { payload }: PayloadAction<{ isAlreadyClaimed?: boolean }>) => {
      state.claimStatus = payload.isAlreadyClaimed ? 'errorAlreadyClaimed' : 'error'
    },
    jumpstartClaimLoadingDismissed: sets({ claimStatus: 'idle' }),
    jumpstartClaimErrorDismissed: sets({ claimStatus: 'idle' }),

    depositTransactionFlowStarted: sets({ depositStatus: 'idle', depositBeneficiary: null }),
    depositTransactionStarted: (state, { payload }: PayloadAction<Deposit>) => {
      state.depositStatus = 'loading'
      state.depositBeneficiary = payload.beneficiaryAddress
    },
    depositTransactionSucceeded: depositEnds<ConfirmedDeposit>('success'),
    depositTransactionFailed: depositEnds('error'),
    depositTransactionCancelled: depositEnds('idle'),
    depositErrorDismissed: sets({ depositStatus: 'idle' }),

    jumpstartReclaimFlowStarted: (state) => {
      // A reclaim that still runs is not forgotten, or its deposit would be offered again.
      if (state.reclaimStatus !== 'loading') state.reclaimStatus = 'idle'
    },
    jumpstartReclaimStarted: (state, { payload }: PayloadAction<Reclaim>) => {
      state.reclaimStatus = 'loading'
      state.reclaimedDeposit = payload.depositTxHash
    },
    jumpstartReclaimSucceeded: reclaimEnds('success'),
    jumpstartReclaimFailed: reclaimEnds('error'),
    jumpstartReclaimErrorDismissed: sets({ reclaimStatus: 'idle' }),

    jumpstartIntroSeen: sets({ introHasBeenSeen: true }),
  },
})

export const {
  jumpstartClaimStarted,
  jumpstartClaimSucceeded,
  jumpstartClaimFailed,
  jumpstartClaimLoadingDismissed,
  jumpstartClaimErrorDismissed,
  depositTransactionFlowStarted,
  depositTransactionStarted,
  depositTransactionSucceeded,
  depositTransactionFailed,
  depositTransactionCancelled,
  depositErrorDismissed,
  jumpstartReclaimFlowStarted,
  jumpstartReclaimStarted,
  jumpstartReclaimSucceeded,
  jumpstartReclaimFailed,
  jumpstartReclaimErrorDismissed,
  jumpstartIntroSeen,
} = slice.actions

export const { reducer } = slice
