import type BigNumber from 'bignumber.js'
import type { Payee } from 'src/recipients/types'

export enum InviteRewardsType {
  NFT = 'nft',
  CUSD = 'cUSD',
  NONE = 'none',
}

/** Which of the two amount fields the user typed in. */
export type AmountEnteredIn = 'token' | 'local'

/** What the confirmation screen is asked to send. */
export interface SendTransactionData {
  recipient: Payee
  tokenId: string
  /** None for a native token without a contract. */
  tokenAddress?: string | null
  /** In whole tokens. */
  tokenAmount: BigNumber
  /** The amount as it was given. */
  inputAmount: BigNumber
  amountIsInLocalCurrency: boolean
}

/** What every step of the flow hands on to the amount screen. */
export interface TokenChoice {
  /** The token to offer first. */
  defaultTokenIdOverride?: string
  /** The payment is made in that token or not at all. */
  forceTokenId?: boolean
}
