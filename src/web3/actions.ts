export enum Actions {
  SET_ACCOUNT = 'WEB3/SET_ACCOUNT',
}

export interface SetAccountAction {
  type: Actions.SET_ACCOUNT
  address: string
}

/** The wallet has an account from now on: its key and recovery phrase are in the keychain. */
export const setAccount = (address: string): SetAccountAction => ({
  type: Actions.SET_ACCOUNT,
  address: address.toLowerCase(),
})
