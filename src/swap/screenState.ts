import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type BigNumber from 'bignumber.js'
import type { Field, SwapQuote } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'
import { amountOf, asDigits, fitDigits } from 'src/utils/typedAmount'
import type { NetworkId } from 'src/web3/networks'

type WaitingToken = TokenInfo & { tokenPositionInList: number }

/** What the user is doing on one swap screen. It never enters the store. */
interface SwapScreenState {
  fromTokenId?: string
  toTokenId?: string
  inputSwapAmount: Record<Field, string>
  /** The picker that was opened last, also after it has closed. */
  selectingField: Field | null
  /** A token to buy that has no price, until the user confirms it. */
  selectingNoUsdPriceToken: WaitingToken | null
  confirmingSwap: boolean
  startedSwapId: string | null
  switchedToNetworkId: NetworkId | null
}

export const getInitialState = (fromTokenId?: string, toTokenId?: string): SwapScreenState => ({
  fromTokenId,
  toTokenId,
  inputSwapAmount: { FROM: '', TO: '' },
  selectingField: null,
  selectingNoUsdPriceToken: null,
  confirmingSwap: false,
  startedSwapId: null,
  switchedToNetworkId: null,
})

export const swapSlice = createSlice({
  name: 'swapSlice',
  initialState: getInitialState(),
  reducers: {
    changeAmount: (state, { payload: { value } }: PayloadAction<{ value: string }>) => {
      state.confirmingSwap = false
      state.startedSwapId = null
      if (!value) state.inputSwapAmount.TO = ''
      state.inputSwapAmount.FROM = value
    },
    chooseMaxFromAmount: (state, { payload }: PayloadAction<{ fromTokenBalance: BigNumber }>) => {
      state.confirmingSwap = false
      state.startedSwapId = null
      state.inputSwapAmount.FROM = asDigits(payload.fromTokenBalance)
    },
    startSelectToken: (state, { payload }: PayloadAction<{ fieldType: Field }>) => {
      state.selectingField = payload.fieldType
      state.confirmingSwap = false
    },
    selectNoUsdPriceToken: (state, { payload }: PayloadAction<{ token: WaitingToken }>) => {
      state.selectingNoUsdPriceToken = payload.token
    },
    unselectNoUsdPriceToken: (state) => {
      state.selectingNoUsdPriceToken = null
    },
    selectTokens: (
      state,
      {
        payload: { from, to, switchedToNetworkId },
      }: PayloadAction<{ from?: TokenInfo; to?: TokenInfo; switchedToNetworkId: NetworkId | null }>
    ) => {
      const [fromTokenId, toTokenId] = [from?.tokenId, to?.tokenId]
      if (fromTokenId !== state.fromTokenId || toTokenId !== state.toTokenId) {
        state.startedSwapId = null
      }
      state.confirmingSwap = false
      if (from) state.inputSwapAmount.FROM = fitDigits(state.inputSwapAmount.FROM, from.decimals)
      state.fromTokenId = fromTokenId
      state.toTokenId = toTokenId
      state.switchedToNetworkId = switchedToNetworkId
      state.selectingNoUsdPriceToken = null
    },
    quoteUpdated: (state, { payload: { quote } }: PayloadAction<{ quote: SwapQuote | null }>) => {
      state.confirmingSwap = false
      const amount = amountOf(state.inputSwapAmount.FROM)
      state.inputSwapAmount.TO =
        quote && amount.isFinite() ? asDigits(amount.times(quote.price)) : ''
    },
    startConfirmSwap: (state) => {
      state.confirmingSwap = true
    },
    startSwap: (state, { payload }: PayloadAction<{ swapId: string }>) => {
      state.startedSwapId = payload.swapId
    },
  },
})

/** The pair after a pick: two different tokens, on one network unless swaps may cross them. */
export function applyPick(
  pair: Record<Field, TokenInfo | undefined>,
  field: Field,
  picked: TokenInfo,
  allowCrossChain: boolean
) {
  const otherField = field === 'FROM' ? 'TO' : 'FROM'
  const other = pair[otherField]
  if (other?.tokenId === picked.tokenId) {
    return { FROM: pair.TO, TO: pair.FROM, switchedToNetworkId: null }
  }
  const switches = !!other && other.networkId !== picked.networkId && !allowCrossChain
  return {
    ...pair,
    [field]: picked,
    [otherField]: switches ? undefined : other,
    switchedToNetworkId: switches ? picked.networkId : null,
  }
}
