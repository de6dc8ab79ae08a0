import type { StoreState } from 'src/store/StoreState'

/** From the press on "Restore" until the next screen shows. */
export const isRestoringSelector = ({ imports }: StoreState) =>
  imports.isImportingWallet || imports.isWalletRestored
