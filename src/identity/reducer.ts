import type { UnknownAction } from '@reduxjs/toolkit'
import { Actions as AccountActions, type clearStoredAccount } from 'src/account/actions'
import { Actions, type ActionTypes } from 'src/identity/actions'
import {
  type AddressToDisplayName,
  type AddressToE164Number,
  type AddressToVerificationStatus,
  AddressValidationType,
  type E164NumberToAddress,
  type SecureSendDetails,
  type SecureSendPhoneNumberMapping,
} from 'src/identity/types'
import { ImportContactsStatus } from 'src/recipients/types'
import { getRehydratePayload, REHYDRATE, type RehydrateAction } from 'src/store/rehydrate'

export interface State {
  /** While false, the app opens on the verification of the phone number. */
  hasSeenVerificationNux: boolean
  addressToE164Number: AddressToE164Number
  e164NumberToAddress: E164NumberToAddress
  addressToDisplayName: AddressToDisplayName
  askedContactsPermission: boolean
  importContactsProgress: { status: ImportContactsStatus; current: number; total: number }
  secureSendPhoneNumberMapping: SecureSendPhoneNumberMapping
  addressToVerificationStatus: AddressToVerificationStatus
  lastSavedContactsHash: string | null
  /** The next PIN must be checked against the keychain itself, and its hash stored anew. */
  shouldRefreshStoredPasswordHash: boolean
}

const initialState: State = {
  hasSeenVerificationNux: false,
  addressToE164Number: {},
  e164NumberToAddress: {},
  addressToDisplayName: {},
  askedContactsPermission: false,
  importContactsProgress: { status: ImportContactsStatus.Stopped, current: 0, total: 0 },
  secureSendPhoneNumberMapping: {},
  addressToVerificationStatus: {},
  lastSavedContactsHash: null,
  shouldRefreshStoredPasswordHash: false,
}

type KnownActions = ActionTypes | RehydrateAction | ReturnType<typeof clearStoredAccount>

export function reducer(state: State = initialState, unknownAction: UnknownAction): State {
  const action = unknownAction as KnownActions
  switch (action.type) {
    case REHYDRATE:
      return {
        ...state,
        ...getRehydratePayload<State>(action, 'identity'),
        importContactsProgress: initialState.importContactsProgress,
      }
    case AccountActions.CLEAR_STORED_ACCOUNT:
      // What the user confirmed about others stays true for their next wallet.
      return {
        ...initialState,
        addressToE164Number: state.addressToE164Number,
        e164NumberToAddress: state.e164NumberToAddress,
        secureSendPhoneNumberMapping: state.secureSendPhoneNumberMapping,
      }
    case Actions.SET_SEEN_VERIFICATION_NUX:
      return { ...state, hasSeenVerificationNux: action.status }
    case Actions.UPDATE_E164_PHONE_NUMBER_ADDRESSES:
      return {
        ...state,
        e164NumberToAddress: { ...state.e164NumberToAddress, ...action.e164NumberToAddress },
        addressToE164Number: { ...state.addressToE164Number, ...action.addressToE164Number },
      }
    case Actions.UPDATE_KNOWN_ADDRESSES:
      return {
        ...state,
        addressToDisplayName: { ...state.addressToDisplayName, ...action.knownAddresses },
      }
    case Actions.FETCH_ADDRESSES_AND_VALIDATION_STATUS:
      return withSecureSend(state, action.e164Number, { isFetchingAddresses: true })
    case Actions.END_FETCHING_ADDRESSES:
      return withSecureSend(state, action.e164Number, {
        isFetchingAddresses: false,
        lastFetchSuccessful: action.lastFetchSuccessful,
      })
    case Actions.IMPORT_CONTACTS:
      return {
        ...state,
        askedContactsPermission: true,
        importContactsProgress: { status: ImportContactsStatus.Prepping, current: 0, total: 0 },
      }
    case Actions.UPDATE_IMPORT_CONTACT_PROGRESS: {
      const { status, current, total } = state.importContactsProgress
      return {
        ...state,
        importContactsProgress: {
          status: action.status ?? status,
          current: action.current ?? current,
          total: action.total ?? total,
        },
      }
    }
    case Actions.END_IMPORT_CONTACTS:
      return {
        ...state,
        importContactsProgress: {
          ...state.importContactsProgress,
          status: action.success ? ImportContactsStatus.Done : ImportContactsStatus.Failed,
        },
      }
    case Actions.VALIDATE_RECIPIENT_ADDRESS_SUCCESS:
      return withNewSecureSend(state, action.e164Number, {
        address: action.validatedAddress,
        addressValidationType: AddressValidationType.NONE,
        validationSuccessful: true,
      })
    case Actions.VALIDATE_RECIPIENT_ADDRESS_RESET:
      return withSecureSend(state, action.e164Number, { validationSuccessful: false })
    case Actions.REQUIRE_SECURE_SEND:
      return withNewSecureSend(state, action.e164Number, {
        addressValidationType: action.addressValidationType,
      })
    case Actions.FETCH_ADDRESS_VERIFICATION_STATUS:
      return {
        ...state,
        addressToVerificationStatus: {
          ...state.addressToVerificationStatus,
          [action.address]: state.addressToVerificationStatus[action.address] || undefined,
        },
      }
    case Actions.ADDRESS_VERIFICATION_STATUS_RECEIVED:
      return {
        ...state,
        addressToVerificationStatus: {
          ...state.addressToVerificationStatus,
          [action.address]: action.addressVerified,
        },
      }
    case Actions.CONTACTS_SAVED:
      return { ...state, lastSavedContactsHash: action.hash }
    case Actions.STORED_PASSWORD_REFRESHED:
      return { ...state, shouldRefreshStoredPasswordHash: false }
    default:
      return state
  }
}

const withSecureSend = (state: State, e164Number: string, changes: SecureSendDetails) =>
  withNewSecureSend(state, e164Number, {
    ...state.secureSendPhoneNumberMapping[e164Number],
    ...changes,
  })

const withNewSecureSend = (
  state: State,
  e164Number: string,
  details: SecureSendDetails
): State => ({
  ...state,
  secureSendPhoneNumberMapping: { ...state.secureSendPhoneNumberMapping, [e164Number]: details },
})
