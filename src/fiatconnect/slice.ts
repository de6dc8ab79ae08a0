import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { updateRemoteConfigValues } from 'src/app/actions'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import {
  type CachedFiatAccountUse,
  type CachedFiatConnectTransfer,
  type CachedQuoteParams,
  type ChosenQuote,
  type FiatAccount,
  type FiatConnectProviderInfo,
  type FiatConnectQuoteResponse,
  type FiatConnectTransfer,
  type SchemaCountryOverrides,
  SendingFiatAccountStatus,
  SendingTransferStatus,
  type TransferRequest,
} from 'src/fiatconnect/types'
import type { CICOFlow, CicoAmount } from 'src/fiatExchanges/types'
import { addStandbyTransaction } from 'src/transactions/slice'
import type { NetworkId } from 'src/web3/networks'

export interface FiatConnectState {
  quotes: FiatConnectQuoteResponse[]
  quotesLoading: boolean
  quotesError: string | null
  /** The one on screen. */
  transfer: FiatConnectTransfer | null
  attemptReturnUserFlowLoading: boolean
  selectFiatConnectQuoteLoading: boolean
  sendingFiatAccountStatus: SendingFiatAccountStatus
  kycTryAgainLoading: boolean
  personaInProgress: boolean
  /** Null until they have been fetched once. */
  providers: FiatConnectProviderInfo[] | null
  /** Orders to buy that the provider hasn't answered: each may be made or not. */
  purchases: TransferRequest[]
  /** By the payment's hash in lower case. */
  cachedTransfers: Record<string, CachedFiatConnectTransfer>
  /** The latest first. */
  cachedFiatAccountUses: CachedFiatAccountUse[]
  /** By provider id and KYC schema. */
  cachedQuoteParams: Record<string, Record<string, CachedQuoteParams>>
  schemaCountryOverrides: SchemaCountryOverrides
}

export const initialState: FiatConnectState = {
  quotes: [],
  quotesLoading: false,
  quotesError: null,
  transfer: null,
  attemptReturnUserFlowLoading: false,
  selectFiatConnectQuoteLoading: false,
  sendingFiatAccountStatus: SendingFiatAccountStatus.NotSending,
  kycTryAgainLoading: false,
  personaInProgress: false,
  providers: null,
  purchases: [],
  cachedTransfers: {},
  cachedFiatAccountUses: [],
  cachedQuoteParams: {},
  schemaCountryOverrides: {},
}

export interface QuoteSearch {
  flow: CICOFlow
  /** The token's symbol. */
  digitalAsset: string
  cryptoAmount: number
  fiatAmount: number
  /** Without them all providers are asked. */
  providerIds?: string[]
}

interface QuoteRefetch extends Pick<CachedQuoteParams, 'flow' | 'cryptoAmount' | 'fiatAmount'> {
  cryptoType: string
  providerId: string
  tokenId: string
  /** Without one, the first account that suits one of the provider's quotes is taken. */
  fiatAccount?: FiatAccount
}

interface ReturnAttempt extends Omit<CachedFiatAccountUse, 'cryptoType' | 'fiatType'> {
  /** The token's symbol. */
  selectedCrypto: string
  amount: CicoAmount
  tokenId: string
}

export interface TransferOrder {
  flow: CICOFlow
  fiatConnectQuote: ChosenQuote
  fiatAccountId: string
  /** Only a transfer out has one, and a network. */
  serializablePreparedTransaction?: SerializablePreparedTransaction
  networkId?: NetworkId
}

type OfTransfer<More = unknown> = PayloadAction<{ flow: CICOFlow; quoteId: string } & More>

function quotesAsked(state: FiatConnectState) {
  state.quotesLoading = true
  state.quotesError = null
}

function quotesAnswered(state: FiatConnectState, error: string | null) {
  state.quotesLoading = false
  state.quotesError = error
}

/** The outcome of an earlier transfer must not pass for that of the one on screen. */
function transferEnded(state: FiatConnectState, transfer: FiatConnectTransfer) {
  if (state.transfer?.quoteId === transfer.quoteId) state.transfer = transfer
}

const slice = createSlice({
  name: 'fiatConnect',
  initialState,
  reducers: {
    cacheQuoteParams: (
      { cachedQuoteParams: cache },
      {
        payload: { providerId, kycSchema, cachedQuoteParams },
      }: PayloadAction<{
        providerId: string
        kycSchema: string
        cachedQuoteParams: CachedQuoteParams
      }>
    ) => {
      cache[providerId] = { ...cache[providerId], [kycSchema]: cachedQuoteParams }
    },

    submitFiatAccount: (
      state,
      _: PayloadAction<{
        flow: CICOFlow
        quote: ChosenQuote
        fiatAccountData: Record<string, string>
      }>
    ) => {
      state.sendingFiatAccountStatus = SendingFiatAccountStatus.Sending
    },
    submitFiatAccountKycApproved: (state) => {
      state.sendingFiatAccountStatus = SendingFiatAccountStatus.KycApproved
    },
    submitFiatAccountCompleted: (state) => {
      state.sendingFiatAccountStatus = SendingFiatAccountStatus.NotSending
    },

    fetchFiatConnectQuotes: (state, _: PayloadAction<QuoteSearch>) => {
      quotesAsked(state)
      // Should this search fail, the earlier one's quotes would pass for those of this token and amount.
      state.quotes = []
    },
    fetchFiatConnectQuotesCompleted: (
      state,
      { payload }: PayloadAction<{ quotes: FiatConnectQuoteResponse[] }>
    ) => {
      quotesAnswered(state, null)
      state.quotes = payload.quotes
    },
    fetchFiatConnectQuotesFailed: (state, { payload }: PayloadAction<{ error: string }>) =>
      quotesAnswered(state, payload.error),

    refetchQuote: (state, _: PayloadAction<QuoteRefetch>) => quotesAsked(state),
    refetchQuoteCompleted: (state) => quotesAnswered(state, null),
    refetchQuoteFailed: (state, { payload }: PayloadAction<{ error: string }>) =>
      quotesAnswered(state, payload.error),

    fiatAccountUsed: (state, { payload }: PayloadAction<CachedFiatAccountUse>) => {
      const fields = Object.keys(payload) as (keyof CachedFiatAccountUse)[]
      const others = state.cachedFiatAccountUses.filter((use) =>
        fields.some((field) => use[field] !== payload[field])
      )
      state.cachedFiatAccountUses = [payload, ...others]
    },
    attemptReturnUserFlow: (state, _: PayloadAction<ReturnAttempt>) => {
      state.attemptReturnUserFlowLoading = true
      state.quotesError = null // the review would take an earlier failure for its own
    },
    /** The user corrects the amount: the review that is being readied must not open. */
    attemptReturnUserFlowCancelled: (state) => {
      state.attemptReturnUserFlowLoading = false
    },
    attemptReturnUserFlowCompleted: (state) => {
      state.attemptReturnUserFlowLoading = false
    },
    selectFiatConnectQuote: (state, _: PayloadAction<{ quote: ChosenQuote }>) => {
      state.selectFiatConnectQuoteLoading = true
      state.quotesError = null
    },
    selectFiatConnectQuoteCompleted: (state) => {
      state.selectFiatConnectQuoteLoading = false
    },

    createFiatConnectTransfer: (state, { payload }: PayloadAction<TransferOrder>) => {
      state.transfer = {
        quoteId: payload.fiatConnectQuote.getQuoteId(),
        flow: payload.flow,
        txHash: null,
        status: SendingTransferStatus.Sending,
      }
    },
    createFiatConnectTransferFailed: (state, { payload }: OfTransfer) =>
      transferEnded(state, { ...payload, txHash: null, status: SendingTransferStatus.Failed }),
    createFiatConnectTransferCancelled: (state, { payload }: OfTransfer) =>
      transferEnded(state, { ...payload, txHash: null, status: SendingTransferStatus.Cancelled }),
    createFiatConnectTransferCompleted: (
      state,
      { payload }: OfTransfer<{ txHash: string | null }>
    ) => transferEnded(state, { ...payload, status: SendingTransferStatus.Completed }),
    createFiatConnectTransferTxProcessing: (state, { payload }: OfTransfer) =>
      transferEnded(state, {
        ...payload,
        txHash: null,
        status: SendingTransferStatus.TxProcessing,
      }),
    cacheFiatConnectTransfer: (state, { payload }: PayloadAction<CachedFiatConnectTransfer>) => {
      state.cachedTransfers[payload.txHash] = payload
    },
    purchaseRequested: (state, { payload }: PayloadAction<TransferRequest>) => {
      state.purchases.push(payload)
    },
    purchaseAnswered: (state, { payload: key }: PayloadAction<string>) => {
      state.purchases = state.purchases.filter(({ idempotencyKey }) => idempotencyKey !== key)
    },

    fetchFiatConnectProviders: () => {},
    fetchFiatConnectProvidersCompleted: (
      state,
      { payload }: PayloadAction<{ providers: FiatConnectProviderInfo[] }>
    ) => {
      state.providers = payload.providers
    },
    fetchFiatConnectProvidersFailed: () => {},

    kycTryAgain: (state, _: PayloadAction<{ quote: ChosenQuote; flow: CICOFlow }>) => {
      state.kycTryAgainLoading = true
    },
    kycTryAgainCompleted: (state) => {
      state.kycTryAgainLoading = false
    },
    personaStarted: (state) => {
      state.personaInProgress = true
    },
    postKyc: (_state, _action: PayloadAction<{ quote: ChosenQuote }>) => {},
    personaFinished: (state) => {
      state.personaInProgress = false
    },
  },
  extraReducers: (builder) =>
    builder
      // Also before the payment leaves, in case the app ends meanwhile. Its own record goes when a service reports it,
      // which can't tell what it is for.
      .addCase(addStandbyTransaction, (state, { payload }) => {
        const { fiatConnectPayment, transactionHash } = payload
        const txHash = transactionHash.toLowerCase()
        if (fiatConnectPayment) state.cachedTransfers[txHash] = { ...fiatConnectPayment, txHash }
      })
      .addCase(updateRemoteConfigValues, (state, { payload }) => {
        state.schemaCountryOverrides = payload.configValues.fiatAccountSchemaCountryOverrides ?? {}
      }),
})

export const { reducer } = slice

export const {
  cacheQuoteParams,
  submitFiatAccount,
  submitFiatAccountKycApproved,
  submitFiatAccountCompleted,
  fetchFiatConnectQuotes,
  fetchFiatConnectQuotesCompleted,
  fetchFiatConnectQuotesFailed,
  refetchQuote,
  refetchQuoteCompleted,
  refetchQuoteFailed,
  fiatAccountUsed,
  attemptReturnUserFlow,
  attemptReturnUserFlowCancelled,
  attemptReturnUserFlowCompleted,
  selectFiatConnectQuote,
  selectFiatConnectQuoteCompleted,
  createFiatConnectTransfer,
  createFiatConnectTransferFailed,
  createFiatConnectTransferCancelled,
  createFiatConnectTransferCompleted,
  createFiatConnectTransferTxProcessing,
  cacheFiatConnectTransfer,
  purchaseRequested,
  purchaseAnswered,
  fetchFiatConnectProviders,
  fetchFiatConnectProvidersCompleted,
  fetchFiatConnectProvidersFailed,
  kycTryAgain,
  kycTryAgainCompleted,
  personaStarted,
  postKyc,
  personaFinished,
} = slice.actions
