import type { SerializablePreparedTransaction } from 'src/chain/types'
import { toFunctionSelector } from 'viem'

/** What leaves the wallet, or may be taken from it later. Addresses are in lower case. */
export interface Payment {
  /** In smallest units. */
  amount: bigint
  /** The contract. Without one it is the network's coin. */
  token?: string
  /** Nobody when the transaction makes a contract. */
  payee?: string
  isAllowance?: boolean
}

const selectorsOf = (...signatures: string[]): string[] => signatures.map(toFunctionSelector)
const transfers = selectorsOf(
  'transfer(address,uint256)',
  'transferWithComment(address,uint256,string)'
)
const TRANSFER_FROM: string = toFunctionSelector('transferFrom(address,address,uint256)')
const allowances = selectorsOf('approve(address,uint256)', 'increaseAllowance(address,uint256)')

/** The coin that goes along with a transaction, and what its call says of a token. Other calls say nothing. */
export function paymentsOf({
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
    amount: BigInt(`0x${argument(first + 1)}`),
    token: called,
    payee: addressAt(first),
  })

  const payments: Payment[] = []
  if (BigInt(value)) payments.push({ amount: BigInt(value), payee: called })
  if (!called) return payments
  if (transfers.includes(selector)) payments.push(ofToken(0))
  if (selector === TRANSFER_FROM && addressAt(0) === from.toLowerCase()) {
    payments.push(ofToken(1))
  }
  if (allowances.includes(selector)) payments.push({ ...ofToken(0), isAllowance: true })
  return payments
}
