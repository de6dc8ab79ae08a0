import { type Payment, paymentKey, sumPayments } from 'src/chain/payments'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import type { typedDataOf } from 'src/walletConnect/typedData'
import { type Address, getAddress, maxUint256, toFunctionSelector } from 'viem'

const selectorsOf = (...signatures: string[]): string[] => signatures.map(toFunctionSelector)
const transfers = selectorsOf(
  'transfer(address,uint256)',
  'transferWithComment(address,uint256,string)'
)
const TRANSFER_FROM: string = toFunctionSelector('transferFrom(address,address,uint256)')
const allowances = selectorsOf('approve(address,uint256)', 'increaseAllowance(address,uint256)')

/** The coin that goes along with a transaction, and what its call says of a token. Other calls say nothing. */
function paymentsOfCall({
  from,
  to,
  value = '0',
  data = '0x',
}: Pick<SerializablePreparedTransaction, 'from' | 'to' | 'value' | 'data'>): Payment[] {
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

/** @param tried what a node has seen leave the wallet, which knows better than the call */
export const paymentsOf = (
  transaction: Parameters<typeof paymentsOfCall>[0],
  tried: Payment[] = []
): Payment[] => [
  ...new Map(
    [...paymentsOfCall(transaction), ...tried].map((payment) => [paymentKey(payment), payment])
  ).values(),
]

/** The types of data by which tokens and Permit2 pay, or let somebody take what they hold. */
const permits = [
  'Permit',
  'TransferWithAuthorization',
  'ReceiveWithAuthorization',
  'PermitSingle',
  'PermitBatch',
  'PermitTransferFrom',
  'PermitBatchTransferFrom',
  'PermitWitnessTransferFrom',
  'PermitBatchWitnessTransferFrom',
]

interface Permitted {
  /** Only Permit2, which serves all tokens, names it here. */
  token?: Address
  amount?: string
  value?: string
  /** Of an older permit, for all or nothing. */
  allowed?: boolean
}
interface Permit extends Permitted {
  spender?: Address
  to?: Address
  details?: Permitted | Permitted[]
  permitted?: Permitted | Permitted[]
}

/** What others may take by signed typed data; nothing when that can't be read. */
export function paymentsOfPermit({ primaryType, message, domain }: ReturnType<typeof typedDataOf>) {
  if (!permits.includes(primaryType)) return undefined
  const permit = message as Permit
  const contract = domain.verifyingContract as Address
  try {
    const payments = [permit.details ?? permit.permitted ?? permit]
      .flat()
      .map(({ token = contract, amount, value, allowed }) => ({
        amount: `${BigInt(amount ?? value ?? (allowed ? maxUint256 : allowed!))}`,
        token: getAddress(token).toLowerCase(),
        payee: getAddress((permit.spender ?? permit.to)!).toLowerCase(),
        isAllowance: !!permit.spender,
      }))
    return sumPayments(payments)
  } catch {
    return undefined
  }
}
