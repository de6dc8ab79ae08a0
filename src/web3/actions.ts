import { createAction } from '@reduxjs/toolkit'

/** The wallet has an account from now on: its key and recovery phrase are in the keychain. */
export const setAccount = createAction('WEB3/SET_ACCOUNT', (address: string) => ({
  payload: { address: address.toLowerCase() },
}))
