import { createAction } from '@reduxjs/toolkit'

/** The wallet has an account from now on: its key and recovery phrase are in the keychain. */
export const setAccount = createAction('WEB3/SET_ACCOUNT', (address: string) => ({
  payload: { address: address.toLowerCase() },
}))

/** The wallet that was begun on this device isn't the user's: they want one of their own. Its keys stay where they are. */
export const leaveAccount = createAction('WEB3/LEAVE_ACCOUNT')
