/** Browsers have no such list that a page could keep itself out of. */
export const useNoPicture = (_isSecretShown: boolean) => {}
