import type { StoreState } from 'src/store/StoreState'

export const jumpstartClaimStatusSelector = (state: StoreState) => state.jumpstart.claimStatus

/** The status of the deposit for this link address; no other deposit's is given for it. */
export const jumpstartSendStatusSelector = ({ jumpstart }: StoreState, beneficiary: string) =>
  jumpstart.depositBeneficiary === beneficiary ? jumpstart.depositStatus : 'idle'

/** How far taking back the deposit with this hash has come. */
export const jumpstartReclaimStatusSelector = ({ jumpstart }: StoreState, depositTxHash: string) =>
  jumpstart.reclaimedDeposit === depositTxHash ? jumpstart.reclaimStatus : 'idle'

export const jumpstartIntroHasBeenSeenSelector = (state: StoreState) =>
  state.jumpstart.introHasBeenSeen
