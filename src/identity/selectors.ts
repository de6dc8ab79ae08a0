import type { StoreState } from 'src/store/StoreState'

export const e164NumberToAddressSelector = (state: StoreState) => state.identity.e164NumberToAddress
export const addressToE164NumberSelector = (state: StoreState) => state.identity.addressToE164Number
export const addressToDisplayNameSelector = (state: StoreState) =>
  state.identity.addressToDisplayName
export const addressToVerificationStatusSelector = (state: StoreState) =>
  state.identity.addressToVerificationStatus
export const secureSendPhoneNumberMappingSelector = (state: StoreState) =>
  state.identity.secureSendPhoneNumberMapping
export const importContactsProgressSelector = (state: StoreState) =>
  state.identity.importContactsProgress
export const lastSavedContactsHashSelector = (state: StoreState) =>
  state.identity.lastSavedContactsHash
export const shouldRefreshStoredPasswordHashSelector = (state: StoreState) =>
  state.identity.shouldRefreshStoredPasswordHash
