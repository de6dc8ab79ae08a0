import type { ReactElement } from 'react'
import type { RefreshControlProps, ScrollViewProps } from 'react-native'
import type { TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'

export interface PageInfo {
  startCursor?: string | null
  /** Asks for the next, older page. */
  endCursor?: string | null
  hasNextPage: boolean
  hasPreviousPage: boolean
}

export interface FeedPage {
  /** The newest first. */
  transactions: TokenTransaction[]
  pageInfo?: PageInfo
}

export interface FeedSection<Item = TokenTransaction> {
  title: string
  data: Item[]
}

/** The feed is the one list that scrolls: what stands above it goes in here. */
export interface FeedProps {
  header?: ReactElement
  refreshControl?: ReactElement<RefreshControlProps>
  renderScrollComponent?: (props: ScrollViewProps) => ReactElement<ScrollViewProps>
}

export type OfKind<Kind extends `${TokenTransactionTypeV2}`> = TokenTransaction extends infer Each
  ? Each extends { type: infer Type extends string }
    ? `${Type}` extends Kind
      ? Each
      : never
    : never
  : never

export type TokenTransfer = OfKind<'SENT' | 'RECEIVED'>
export type SwapTransaction = OfKind<
  'EXCHANGE' | 'SWAP_TRANSACTION' | 'CROSS_CHAIN_SWAP_TRANSACTION'
>
export type EarnTransaction = OfKind<
  'EARN_DEPOSIT' | 'EARN_SWAP_DEPOSIT' | 'EARN_WITHDRAW' | 'EARN_CLAIM_REWARD'
>
