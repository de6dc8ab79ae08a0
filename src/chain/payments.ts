import type { BaseTransaction } from 'src/chain/types'
import {
  type Address,
  isAddressEqual,
  type Log,
  maxUint256,
  parseAbi,
  parseEventLogs,
  zeroAddress,
} from 'viem'

/** What leaves the wallet, may be taken from it later, or comes for it. Addresses are in lower case. */
export interface Payment {
  /** In the token's smallest unit, or how many collectibles. */
  amount: string
  /** The contract. Without one it is the network's coin. */
  token?: string
  isCollectible?: boolean
  /** As the contract says, where the wallet doesn't know the token. */
  decimals?: number
  /** Nobody when it comes or is burnt, or when the transaction makes a contract. */
  payee?: string
  isAllowance?: boolean
  /** A right that the payee has had before. */
  isEarlier?: boolean
  /** Tokens also tell what is left of an approval that is used. */
  maybeOnlyUsed?: boolean
  /** Then it is what the owner gets. */
  comes?: boolean
}

export const paymentKey = ({ token, payee, isAllowance, comes }: Payment) =>
  [token, payee, !!isAllowance, !!comes].join()

/** One for each payee of a token, and one for what comes of it. */
export function sumPayments(payments: Payment[]) {
  const sums = new Map<string, Payment>()
  for (const payment of payments) {
    const key = paymentKey(payment)
    const amount = BigInt(sums.get(key)?.amount ?? 0) + BigInt(payment.amount)
    sums.set(key, { ...payment, amount: `${amount}` })
  }
  return [...sums.values()]
}

/** Stands for the native coin in the events of a trial. */
const NATIVE_COIN: Address = `0x${'ee'.repeat(20)}`

const events = parseAbi([
  'event Transfer(address indexed from, address indexed to, uint256 units)',
  // The native coin becomes a token, and a token the coin, by these events alone.
  'event Deposit(address indexed to, uint256 units)',
  'event Withdrawal(address indexed from, uint256 units)',
  // Collectibles
  'event Transfer(address indexed from, address indexed to, uint256 indexed id)',
  'event TransferSingle(address indexed operator, address indexed from, address indexed to, uint256 id, uint256 copies)',
  'event TransferBatch(address indexed operator, address indexed from, address indexed to, uint256[] ids, uint256[] copies)',
  'event Approval(address indexed owner, address indexed spender, uint256 allowance)',
  'event Approval(address indexed owner, address indexed spender, uint256 indexed id)',
  'event ApprovalForAll(address indexed owner, address indexed spender, bool isApproved)',
  // Permit2, which many dapps have approved for all that the wallet holds
  'event Approval(address indexed owner, address indexed token, address indexed spender, uint160 allowance, uint48 expiration)',
])

/** What the events of a transaction mean for the owner of the wallet. */
export function changesOf(
  logs: Log[] = [],
  { to: called }: Pick<BaseTransaction, 'to'>,
  owner: Address
) {
  const isOwner = (address: Address) => isAddressEqual(address, owner)
  const changes: Payment[] = []
  for (const { address, args } of parseEventLogs({ abi: events, logs })) {
    const { units, allowance } = args as { units?: bigint; allowance?: bigint }
    const change = {
      amount: `${units ?? allowance ?? 1}`,
      token: isAddressEqual(address, NATIVE_COIN) ? undefined : address.toLowerCase(),
      isCollectible: (units ?? allowance) === undefined,
    }
    if ('owner' in args) {
      // By a call of the token itself, or of the owner's account, when that has code.
      const isGiven = !!called && (isAddressEqual(address, called) || isOwner(called))
      const isEnd = isAddressEqual(args.spender, zeroAddress) // as of a collectible that goes
      if (!isOwner(args.owner) || (isEnd && !isGiven)) continue
      const maybeOnlyUsed = !isGiven && !('token' in args) && allowance !== undefined
      if ('token' in args) change.token = args.token.toLowerCase()
      if ('isApproved' in args) change.amount = args.isApproved ? `${maxUint256}` : '0'
      const right = { payee: args.spender.toLowerCase(), isAllowance: true, maybeOnlyUsed }
      changes.push({ ...change, ...right })
      continue
    }
    const { from = zeroAddress, to = zeroAddress }: { from?: Address; to?: Address } = args
    const leaves = isOwner(from)
    if (leaves === isOwner(to)) continue
    const isPaid = leaves && !isAddressEqual(to, zeroAddress)
    changes.push({ ...change, payee: isPaid ? to.toLowerCase() : undefined, comes: !leaves })
  }
  return changes
}
