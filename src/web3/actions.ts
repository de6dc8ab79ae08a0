export enum Actions {
  SET_ACCOUNT = 'WEB3/SET_ACCOUNT',
}

/** The wallet has an account from now on: its key and recovery phrase are in the keychain. */
export const setAccount = (address: string) => ({
  type: Actions.SET_ACCOUNT as const,
  address: address.toLowerCase(),
})

export type SetAccountAction = ReturnType<typeof setAccount>
