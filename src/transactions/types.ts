import type { FiatConnectPayment } from 'src/fiatconnect/types'
import type { LocalAmount } from 'src/localCurrency/types'
import { randomUUID } from 'src/platform/random'
import type { NetworkId } from 'src/web3/networks'
import type { Address, Hex } from 'viem'

export enum TransactionStatus {
  Pending = 'Pending',
  Complete = 'Complete',
  Failed = 'Failed',
}

/** What a transaction did, as the feed shows it and as pending transactions are recorded. */
export enum TokenTransactionTypeV2 {
  Exchange = 'EXCHANGE',
  Received = 'RECEIVED',
  Sent = 'SENT',
  NftReceived = 'NFT_RECEIVED',
  NftSent = 'NFT_SENT',
  SwapTransaction = 'SWAP_TRANSACTION',
  CrossChainSwapTransaction = 'CROSS_CHAIN_SWAP_TRANSACTION',
  Approval = 'APPROVAL',
  Deposit = 'DEPOSIT',
  Withdraw = 'WITHDRAW',
  ClaimReward = 'CLAIM_REWARD',
  EarnDeposit = 'EARN_DEPOSIT',
  EarnSwapDeposit = 'EARN_SWAP_DEPOSIT',
  EarnWithdraw = 'EARN_WITHDRAW',
  EarnClaimReward = 'EARN_CLAIM_REWARD',
}

/** The kinds that the newer transaction feed asks for, in the order in which it sends them. */
export const FEED_V2_INCLUDE_TYPES = [
  TokenTransactionTypeV2.Received,
  TokenTransactionTypeV2.Sent,
  TokenTransactionTypeV2.NftReceived,
  TokenTransactionTypeV2.NftSent,
  TokenTransactionTypeV2.SwapTransaction,
  TokenTransactionTypeV2.CrossChainSwapTransaction,
  TokenTransactionTypeV2.Approval,
  TokenTransactionTypeV2.Deposit,
  TokenTransactionTypeV2.Withdraw,
  TokenTransactionTypeV2.ClaimReward,
]

export enum FeeType {
  /** The network (gas) fee. */
  SecurityFee = 'SECURITY_FEE',
  GatewayFee = 'GATEWAY_FEE',
  EncryptionFee = 'ONE_TIME_ENCRYPTION_FEE',
  AppFee = 'APP_FEE',
  CrossChainFee = 'CROSS_CHAIN_FEE',
}

/** Names one transaction that this wallet submits, from its preparation to its receipt. */
export interface TransactionContext {
  id: string
  /** The log tag of the feature that makes the transaction, such as "send/saga". */
  tag: string
  description: string
}

export function newTransactionContext(tag: string, description: string): TransactionContext {
  return { id: randomUUID(), tag, description }
}

// What happened on chain, as the services report it and the feed shows it

export interface TokenAmount {
  /** In whole tokens. Of a payment it is signed: negative when it left the wallet. */
  value: string
  /** Absent for a native token without a contract. */
  tokenAddress?: string | null
  tokenId: string
  localAmount?: LocalAmount | null
}

export interface TransactionFee {
  type: FeeType
  amount: TokenAmount
}

export interface Nft {
  tokenId: string
  contractAddress: string
  tokenUri?: string
  ownerAddress?: string
  metadata?: {
    name: string
    description: string
    image: string
    animation_url?: string
    attributes?: { trait_type: string; value: string | number }[]
  }
  media: { raw: string; gateway: string }[]
}

interface Exchange {
  /** What came into the wallet. */
  inAmount: TokenAmount
  /** What left it. */
  outAmount: TokenAmount
}

/** What each kind of transaction says besides the fields that all have. */
export type TransactionDetails =
  | {
      type: TokenTransactionTypeV2.Sent | TokenTransactionTypeV2.Received
      /** The other side. */
      address: string
      metadata: { title?: string; subtitle?: string; image?: string }
      amount: TokenAmount
    }
  | { type: TokenTransactionTypeV2.NftSent | TokenTransactionTypeV2.NftReceived; nfts: Nft[] }
  | ({
      type: TokenTransactionTypeV2.Exchange | TokenTransactionTypeV2.SwapTransaction
      metadata?: { title?: string; subtitle?: string }
    } & Exchange)
  | ({ type: TokenTransactionTypeV2.CrossChainSwapTransaction } & Exchange)
  | ({ type: TokenTransactionTypeV2.EarnDeposit; providerId: string } & Exchange)
  | ({ type: TokenTransactionTypeV2.EarnWithdraw; providerId: string } & Exchange)
  | {
      type: TokenTransactionTypeV2.EarnSwapDeposit
      swap: Exchange
      deposit: Exchange & { providerId: string }
    }
  | { type: TokenTransactionTypeV2.EarnClaimReward; providerId: string; amount: TokenAmount }
  | {
      type: TokenTransactionTypeV2.Approval
      tokenId: string
      /** Null when unlimited, "0" when revoked. */
      approvedAmount: string | null
    }
  | {
      type: TokenTransactionTypeV2.Deposit
      appName?: string
      outAmount: TokenAmount
      swap?: Exchange
    }
  | {
      type: TokenTransactionTypeV2.Withdraw
      appName?: string
      inAmount: TokenAmount
      swap?: Exchange
    }
  | { type: TokenTransactionTypeV2.ClaimReward; appName?: string; amount: TokenAmount }

export type TokenTransaction = TransactionDetails & {
  networkId: NetworkId
  transactionHash: string
  /** When its block was made, in ms. */
  timestamp: number
  status: TransactionStatus
  /** The block's number, in decimal. */
  block: string
  fees: TransactionFee[]
}

/** What a feature says of a transaction that it has just submitted. */
export type NewStandbyTransaction = TransactionDetails & {
  context: Pick<TransactionContext, 'id'> & Partial<TransactionContext>
  networkId: NetworkId
  transactionHash: string
  /** The token that pays the network fee. */
  feeCurrencyId?: string
  /** Of a withdrawal to a bank or mobile-money account. */
  fiatConnectPayment?: FiatConnectPayment
}

/** A transaction of this wallet that no service has reported yet. */
export type StandbyTransaction = NewStandbyTransaction & {
  status: TransactionStatus
  /** ms; the time of submitting, then that of the block. */
  timestamp: number
  block?: string
  fees?: TransactionFee[]
  /** Of a cross-chain swap: its first half is done. */
  isSourceNetworkTxConfirmed?: boolean
}

/** A record that has all that the feed needs to show it. */
export type ListedStandbyTransaction = StandbyTransaction & {
  block: string
  fees: TransactionFee[]
}

// On the way to the chain

/** A signed transaction, from before it leaves the device until its outcome is known. */
export interface OutgoingTransaction {
  networkId: NetworkId
  hash: Hex
  from: Address
  nonce: number
  /** Whoever has them can send them, so they are never logged. */
  bytes: Hex
  /** ms */
  signedAt: number
  /** It goes through the relay that pays the gas. */
  isGasSubsidized: boolean
  /** A node has held it, so it may be mined at any time, also at a higher fee that another device gave it. */
  wasTaken?: boolean
  /**
   * A node has refused it, and none has taken it since. The next payment gets its nonce: then the two can't both
   * be made.
   */
  isRefused?: boolean
  /** It was told as lost, so the next payment gets its nonce, even if a node turns up with it yet. */
  isLost?: boolean
  /** The dapp's request that it answers. */
  requestKey?: string
  /**
   * Other payments of this wallet with its nonce, which was given anew when the first was refused or lost, or was
   * named by a dapp.
   */
  rivals: Hex[]
}
