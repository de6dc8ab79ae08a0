import type { SerializablePreparedTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import type { TokenAmount } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'
import type { Address } from 'viem'

export type JumpstartClaimStatus = 'idle' | 'loading' | 'error' | 'errorAlreadyClaimed'

/** "loading" lasts for as long as the transaction may still be mined. */
export type JumpstartTransactionStatus = 'idle' | 'loading' | 'success' | 'error'

export interface Deposit {
  sendToken: TokenInfo
  /** In whole tokens. */
  sendAmount: string
  /** The deposit, after an approval when it needs one. */
  serializablePreparedTransactions: SerializablePreparedTransaction[]
  /** The address of the link's key. */
  beneficiaryAddress: Address
  /** It holds the key, so the state keeps no copy and the log doesn't get this. */
  link: string
}

/** The points service gets these fields as they are. */
export interface ConfirmedDeposit {
  liveLinkType: 'erc20'
  beneficiaryAddress: Address
  transactionHash: string
  networkId: NetworkId
  tokenId: string
  amount: string
}

export interface Reclaim {
  reclaimTx: SerializablePreparedTransaction
  networkId: NetworkId
  /** As the feed has it for the deposit: negative. */
  tokenAmount: TokenAmount
  depositTxHash: string
}

export type AssetType = 'erc20' | 'erc721'

/** What the escrow knows of one deposit of tokens. */
export interface EscrowClaimStatus {
  beneficiary: Address
  index: number
  /** Also when its depositor took it back. */
  claimed: boolean
}

/** Where a link was copied or shared from. */
export enum JumpstartShareOrigin {
  QrScreen = 'qrScreen',
  MainScreen = 'mainScreen',
}
