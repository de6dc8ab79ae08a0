/*
 * Holds the state of one backup or restore run, and apart from it that of a deletion. A run starts
 * by dropping the secrets of the last one, then takes in the id token, the e-mail's share and the
 * phone number's share as they arrive. Several of its actions also drive the sagas, which answer
 * with further actions that move the status on. The two statuses never touch each other.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import {
  KeylessBackupDeleteStatus,
  type KeylessBackupFlow,
  KeylessBackupStatus,
  type Road,
} from 'src/keylessBackup/types'

/** Never stored: the token and the two shares together open the wallet. */
interface KeylessBackupState {
  /**
   * Set at sign-in, and cleared when a run starts or is given up.
   */
  auth0IdToken: string | null
  /** The phone number's share, in hex. */
  appKeyshare: string | null
  /** The e-mail's share, in hex. */
  torusKeyshare: string | null
  /** The number that was proved last, so that nobody types it again one step later. */
  provenNumber: string | null
  backupStatus: KeylessBackupStatus
  deleteBackupStatus: KeylessBackupDeleteStatus
  showDeleteBackupError: boolean
}

/**
 * Whatever a new run must not inherit belongs here, because the start, the bail and the initial
 * state all spread it. The proven number is left out on purpose and outlives a run.
 */
const noSecrets = { auth0IdToken: null, appKeyshare: null, torusKeyshare: null }

const initialState: KeylessBackupState = {
  ...noSecrets,
  provenNumber: null,
  backupStatus: KeylessBackupStatus.NotStarted,
  deleteBackupStatus: KeylessBackupDeleteStatus.NotStarted,
  showDeleteBackupError: false,
}

/**
 * Makes a reducer that sets the status and leaves the shares alone, so a run can pause, say at
 * PinRefused, and go on with them.
 */
const becomes = (status: KeylessBackupStatus) => (state: KeylessBackupState) => {
  state.backupStatus = status
}

const slice = createSlice({
  name: 'keylessBackup',
  initialState,
  reducers: {
    // A share of an earlier run would seal the phrase for somebody else.
    keylessBackupStarted: (state, _: PayloadAction<{ keylessBackupFlow: KeylessBackupFlow }>) => ({
      ...state,
      ...noSecrets,
      backupStatus: KeylessBackupStatus.InProgress,
    }),
    // A new token makes the old share stale, so it goes until the saga has fetched the one that
    // belongs to this token.
    auth0SignInCompleted: (state, { payload }: PayloadAction<{ idToken: string }>) => {
      state.auth0IdToken = payload.idToken
      state.torusKeyshare = null
    },
    torusKeyshareIssued: (state, { payload }: PayloadAction<{ keyshare: string }>) => {
      state.torusKeyshare = payload.keyshare
    },
    // The payload also carries the road and a jwt for whoever handles the action; only the share
    // and the number are kept in the state.
    appKeyshareIssued: (
      state,
      { payload }: PayloadAction<Road & { keyshare: string; jwt: string; phoneNumber: string }>
    ) => {
      state.appKeyshare = payload.keyshare
      state.provenNumber = payload.phoneNumber
    },
    keylessBackupPinRefused: becomes(KeylessBackupStatus.PinRefused),
    keylessBackupPinAgreed: becomes(KeylessBackupStatus.InProgress),
    keylessBackupFailed: becomes(KeylessBackupStatus.Failed),
    /** With the hash of the backup, by which the account notices that another has its place. */
    keylessBackupCompleted: (state, _: PayloadAction<string>) => {
      // The hash in the payload is not kept here.
      state.backupStatus = KeylessBackupStatus.Completed
    },
    keylessBackupNotFound: becomes(KeylessBackupStatus.NotFound),
    otherWalletFound: becomes(KeylessBackupStatus.OtherWallet),
    otherWalletChosen: becomes(KeylessBackupStatus.InProgress),
    keylessBackupShowZeroBalance: becomes(KeylessBackupStatus.RestoreZeroBalance),
    keylessBackupAcceptZeroBalance: becomes(KeylessBackupStatus.InProgress),
    keylessBackupBail: (state) => ({
      ...state,
      ...noSecrets,
      backupStatus: KeylessBackupStatus.NotStarted,
    }),

    deleteKeylessBackupStarted: (state) => {
      state.deleteBackupStatus = KeylessBackupDeleteStatus.InProgress
    },
    deleteKeylessBackupCompleted: (state) => {
      state.deleteBackupStatus = KeylessBackupDeleteStatus.Completed
    },
    // The error flag is separate from the status: hiding the error leaves the status at Failed.
    deleteKeylessBackupFailed: (state) => {
      state.deleteBackupStatus = KeylessBackupDeleteStatus.Failed
      state.showDeleteBackupError = true
    },
    hideDeleteKeylessBackupError: (state) => {
      state.showDeleteBackupError = false
    },
  },
})

export const keylessBackupReducer = slice.reducer
export const {
  keylessBackupStarted,
  auth0SignInCompleted,
  torusKeyshareIssued,
  appKeyshareIssued,
  keylessBackupPinRefused,
  keylessBackupPinAgreed,
  keylessBackupFailed,
  keylessBackupCompleted,
  keylessBackupNotFound,
  otherWalletFound,
  otherWalletChosen,
  keylessBackupShowZeroBalance,
  keylessBackupAcceptZeroBalance,
  keylessBackupBail,
  deleteKeylessBackupStarted,
  deleteKeylessBackupCompleted,
  deleteKeylessBackupFailed,
  hideDeleteKeylessBackupError,
} = slice.actions
