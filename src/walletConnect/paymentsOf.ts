import { type Payment, paymentKey, sumPayments } from 'src/chain/payments'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import { inWholeTokens } from 'src/tokens/units'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import type { typedDataOf } from 'src/walletConnect/typedData'
import type { DappPayment, ListedPayment } from 'src/walletConnect/types'
import { type Address, getAddress, maxUint160, maxUint256, toFunctionSelector } from 'viem'

const selectorsOf = (...signatures: string[]): string[] => signatures.map(toFunctionSelector)
const transfers = selectorsOf(
  'transfer(address,uint256)',
  'transferWithComment(address,uint256,string)'
)
const TRANSFER_FROM: string = toFunctionSelector('transferFrom(address,address,uint256)')
const allowances = selectorsOf('approve(address,uint256)', 'increaseAllowance(address,uint256)')
/** Of an approval for all collectibles, which ends by it. */
const REVOCATION = new RegExp(
  `^${toFunctionSelector('setApprovalForAll(address,bool)')}.{64}0{64}$`,
  'i'
)

type Transaction = Pick<SerializablePreparedTransaction, 'from' | 'to' | 'value' | 'data'>

/** The coin that goes along with a transaction, and what its call says of a token. Other calls say nothing. */
function paymentsOfCall({ from, to, value = '0', data = '0x' }: Transaction): Payment[] {
  const called = to?.toLowerCase()
  const call = data.toLowerCase()
  const selector = call.slice(0, 10)
  // Old contracts read zeros where the data end early.
  const argument = (index: number) => call.slice(10 + 64 * index, 74 + 64 * index).padEnd(64, '0')
  const addressAt = (index: number) => `0x${argument(index).slice(24)}`
  const ofToken = (first: number): Payment => ({
    amount: `${BigInt(`0x${argument(first + 1)}`)}`,
    token: called,
    payee: addressAt(first),
  })

  const payments: Payment[] = []
  if (BigInt(value)) payments.push({ amount: value, payee: called })
  if (!called) return payments
  if (transfers.includes(selector)) payments.push(ofToken(0))
  if (selector === TRANSFER_FROM && addressAt(0) === from.toLowerCase()) {
    payments.push(ofToken(1))
  }
  if (allowances.includes(selector)) payments.push({ ...ofToken(0), isAllowance: true })
  return payments
}

/**
 * Whether it is a plain transfer or approval, which does no more than its call says. What pays something out, if only in a
 * trial, is more, whatever it looks like.
 */
export const saysAll = (transaction: Transaction, tried: Payment[] = []) =>
  !tried.some(({ comes }) => comes) &&
  ((transaction.data ?? '0x') === '0x' ||
    REVOCATION.test(transaction.data!) ||
    paymentsOfCall(transaction).some(({ token }) => token))

/** Dapps that want no limit name the highest number of one type or another. */
export const isUnlimited = ({ amount }: Payment) => BigInt(amount) >= maxUint160

/** A right to nothing can be read without the token's own decimals. */
const withZero = (payment: Payment): Payment =>
  payment.isAllowance && payment.amount === '0' ? { ...payment, decimals: 0 } : payment

/**
 * @param tried what a node has seen leave the wallet and come, which knows better than the call: that may name the
 * collectible 0 where it seems to say nothing
 */
export function paymentsOf(transaction: Transaction, tried?: Payment[]): Payment[] {
  const said = paymentsOfCall(transaction)
  const payments = tried ? [...said.map(withZero), ...tried] : said
  return [...new Map(payments.map((payment) => [paymentKey(payment), payment])).values()]
}

/** @param tokens those that the wallet knows on the network */
export const withTokens = (payments: Payment[], tokens: TokenInfo[]): ListedPayment[] =>
  payments.map((payment) => ({
    payment,
    token: tokens.find(({ address, isNative }) =>
      payment.token ? address === payment.token : isNative
    ),
  }))

interface Permitted {
  token: Address
  amount: string
}
interface Permit {
  spender?: Address
  to?: Address
  value?: string
  /** Of an older permit, for all or nothing. */
  allowed?: boolean
  details?: Permitted | Permitted[]
  permitted?: Permitted | Permitted[]
}

/**
 * What the types of data say by which tokens and Permit2 pay, or let somebody take what they hold. Each has its own
 * field for it, because a dapp may add others of any name.
 */
function permittedBy({ primaryType, message, domain }: ReturnType<typeof typedDataOf>) {
  const { value, allowed, details, permitted }: Permit = message
  switch (primaryType) {
    case 'Permit':
    case 'TransferWithAuthorization':
    case 'ReceiveWithAuthorization':
      return {
        token: domain.verifyingContract as Address,
        amount: value ?? (allowed ? maxUint256 : allowed!),
      }
    case 'PermitSingle':
    case 'PermitBatch':
      return details!
    case 'PermitTransferFrom':
    case 'PermitBatchTransferFrom':
    case 'PermitWitnessTransferFrom':
    case 'PermitBatchWitnessTransferFrom':
      return permitted!
    default:
      return []
  }
}

/** What others may take by signed typed data; nothing when that can't be read. */
export function paymentsOfPermit(data: ReturnType<typeof typedDataOf>): Payment[] {
  const { spender, to }: Permit = data.message
  try {
    const payments = [permittedBy(data)].flat().map(({ token, amount }) => ({
      amount: `${BigInt(amount)}`,
      token: getAddress(token).toLowerCase(),
      payee: getAddress((spender ?? to)!).toLowerCase(),
      isAllowance: !!spender,
    }))
    return sumPayments(payments).map(withZero)
  } catch {
    return []
  }
}

/** What leaves the wallet for somebody, in tokens that it knows: however a dapp asks for it, it is a payment. */
export const paidBy = (listed: ListedPayment[]): DappPayment[] =>
  listed
    .slice(0, MOST_PAYMENTS)
    .flatMap(({ payment: { payee, amount, comes, isAllowance, isEarlier }, token }) =>
      payee && token && !comes && !isAllowance && !isEarlier
        ? {
            address: payee,
            amount: Number(inWholeTokens(amount, token.decimals)),
            tokenId: token.tokenId,
          }
        : []
    )
