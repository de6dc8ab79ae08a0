/*
 * Accepts transactions that pay their fee in a token and hands them to the base class as sponsored
 * ones, whose `charge` and `settle` hooks move the fee before and after the block. The node's hash
 * differs from the sender's, so two kept maps tie them together: parameters are translated on the
 * way in, answers on the way out. Other calls keep the base class's behaviour, including its
 * turns.
 */
import {
  type Address,
  encodeFunctionData,
  erc20Abi,
  type Hex,
  keccak256,
  numberToHex,
  recoverAddress,
  type Signature,
} from 'viem'
import {
  parseTransaction,
  serializeTransaction,
  type TransactionSerializableCIP64,
  type TransactionSerializedCIP64,
} from 'viem/celo'
import TokenContract from '../contracts/artifacts/Token.json'
import { slotOf } from '../contracts/placement'
import { feeTokenOf, networks, type Token } from '../tokens'
import { Chain, withoutFees } from './chain'
import { BASE_FEE } from './consts'
import { inFeeCurrency } from './genesis'
import { RpcError } from './node'

/** What the node can't tell about a transaction whose fee is paid in a token. */
interface FeeTransaction {
  hash: Hex
  effectiveGasPrice: bigint
  /**
   * Laid over the node's own transaction object, so type, prices and signature read as they were
   * signed.
   */
  fields: object
}

interface FeeCall {
  from?: Address
  feeCurrency?: Address
  maxFeePerGas?: Hex
  gasPrice?: Hex
}

/** Where fees go. */
const FEE_HANDLER: Address = '0xcd437749e43a154c07f3553504c68fbfd56b8778'

/**
 * Only makes the error; the caller has to throw it.
 */
const refuse = (message: string) => new RpcError(-32000, message)

/**
 * Celo, on a node that knows nothing of fees in tokens: such a transaction goes to the node as an
 * ordinary one whose gas is lent, the fee is taken from the token balance, and every answer shows the
 * transaction as its sender sent it.
 */
export class CeloChain extends Chain {
  /**
   * Keyed by the node's hash, to translate answers. `nodeHashes` goes the other way, from the
   * sender's hash, to translate parameters, and both must be set together.
   */
  private byNodeHash = this.keeper.keep('celoFeeTransactions', new Map<Hex, FeeTransaction>())
  private nodeHashes = this.keeper.keep('celoNodeHashes', new Map<unknown, Hex>())

  override async request<Result = unknown>(
    method: string,
    params: unknown[] = []
  ): Promise<Result> {
    return (await this.answer(method, params)) as Result
  }

  private async answer(method: string, params: unknown[]): Promise<unknown> {
    switch (method) {
      case 'eth_gasPrice':
      case 'eth_maxPriorityFeePerGas': {
        const price = BigInt(await super.request<Hex>(method))
        const feeCurrency = params[0]
        return numberToHex(feeCurrency ? inFeeCurrency(price, findToken(feeCurrency)) : price)
      }
      case 'eth_estimateGas': {
        const call = params[0] as FeeCall
        return call.feeCurrency
          ? this.estimateGas(call, call.feeCurrency, params.slice(1))
          : super.request(method, params)
      }
      case 'eth_sendRawTransaction': {
        const raw = params[0] as Hex
        // 0x7b is the type byte of a CIP-64 transaction, the kind that names a fee currency.
        return raw.startsWith('0x7b')
          ? this.sendFeeTransaction(raw as TransactionSerializedCIP64)
          : super.request(method, params)
      }
      default: {
        // Looks at top-level parameters only; whatever isn't a known hash passes unchanged.
        const known = params.map((param) => this.nodeHashes.get(param) ?? param)
        return this.asSent(await super.request(method, known))
      }
    }
  }

  private async estimateGas(call: FeeCall, feeCurrency: Address, rest: unknown[]) {
    // Called for its throw: an unknown currency is refused before the node is asked.
    findToken(feeCurrency)
    const gas = await super.request<Hex>('eth_estimateGas', [withoutFees(call), ...rest])
    const price = BigInt(call.maxFeePerGas ?? call.gasPrice ?? 0)
    if (call.from && price > 0n) {
      // Balance and price are on the same scale, so their quotient is the gas the sender can buy,
      // rounded down: a balance of 1000 at a price of 300 buys 3.
      const allowance = (await this.feeBalance(feeCurrency, call.from)) / price
      if (allowance < BigInt(gas)) {
        throw refuse(`gas required exceeds allowance (${allowance})`)
      }
    }
    return gas
  }

  private async sendFeeTransaction(raw: TransactionSerializedCIP64) {
    const { signature, ...transaction } = parse(raw)
    const { chainId, nonce = 0, gas = 0n, maxFeePerGas = 0n, feeCurrency } = transaction
    if (chainId !== networks[this.networkId].chainId) {
      throw refuse('invalid chain id for signer')
    }
    // The signer is worked out from the unsigned fields and the signature. A changed field
    // therefore seldom fails here; it yields some other address, which then lacks the balance.
    const from = await recoverAddress({
      hash: keccak256(serializeTransaction(transaction)),
      signature,
    }).catch(() => {
      throw refuse('invalid transaction v, r, s values')
    })
    const hash = keccak256(raw)
    // A known hash alone isn't enough to refuse: a transaction dropped because its fee couldn't be
    // paid is gone from the node and may be sent again.
    if (this.nodeHashes.has(hash) && (await this.answer('eth_getTransactionByHash', [hash]))) {
      throw refuse('already known')
    }
    const token = findToken(feeCurrency)
    const baseFee = inFeeCurrency(BASE_FEE, token)
    if (maxFeePerGas < baseFee) {
      throw refuse(
        `max fee per gas less than block base fee: maxFeePerGas: ${maxFeePerGas}, baseFee: ${baseFee}`
      )
    }
    const highestFee = gas * maxFeePerGas
    // How many steps of the 18-decimal fee scale make one unit of the token: 1 for 18 decimals,
    // 10^12 for 6.
    const unit = 10n ** BigInt(18 - token.decimals)
    // Rounds up, so a fraction of a unit is still paid: with a unit of 10^12, a fee of 1.5 * 10^12
    // costs 2.
    const inUnits = (fee: bigint) => (fee + unit - 1n) / unit
    if ((await this.feeBalance(feeCurrency!, from)) < highestFee) {
      throw refuse('insufficient funds for gas * price + value')
    }

    const { maxPriorityFeePerGas = 0n, to, value, data, accessList } = transaction
    // Base fee plus tip, capped by what the sender allows: 5 + 2 with a maximum of 6 gives 6.
    let effectiveGasPrice = baseFee + maxPriorityFeePerGas
    if (effectiveGasPrice > maxFeePerGas) {
      effectiveGasPrice = maxFeePerGas
    }
    // Sent unsigned in the sender's name, which the node's auto-impersonation permits. The gas
    // price is the base fee, so the loan of `gas * BASE_FEE` covers exactly the most that the node
    // can take.
    const nodeHash = await this.sendSponsored(
      'eth_sendTransaction',
      [
        {
          from,
          to,
          data,
          accessList,
          nonce: numberToHex(nonce),
          value: numberToHex(value ?? 0n),
          gas: numberToHex(gas),
          gasPrice: numberToHex(BASE_FEE),
        },
      ],
      {
        from,
        loan: gas * BASE_FEE,
        // Takes the fee for the full gas limit up front, so the transaction can't spend those
        // tokens itself. The balance may have shrunk since the check above; then this gives false
        // and the transaction is dropped.
        charge: () => this.moveFee(token, from, inUnits(highestFee)),
        // Moves the difference, normally negative: 30 units charged and 12 used gives back 18.
        // Without a receipt the gas is 0, so the whole charge returns and is taken again for the
        // next block.
        settle: async (gasUsed) => {
          const fee = inUnits(gasUsed * effectiveGasPrice)
          await this.moveFee(token, from, fee - inUnits(highestFee))
        },
      },
      value
    )
    // Set only after the node has accepted the transaction, so a refused one leaves no trace in
    // either map.
    this.nodeHashes.set(hash, nodeHash)
    this.byNodeHash.set(nodeHash, {
      hash,
      effectiveGasPrice,
      fields: {
        type: '0x7b',
        feeCurrency,
        gasPrice: numberToHex(effectiveGasPrice),
        maxFeePerGas: numberToHex(maxFeePerGas),
        maxPriorityFeePerGas: numberToHex(maxPriorityFeePerGas),
        r: signature.r,
        s: signature.s,
        v: numberToHex(signature.yParity),
        yParity: numberToHex(signature.yParity),
      },
    })
    return hash
  }

  /**
   * Asks the fee currency's contract, which may be an adapter rather than the token, so the result
   * is on the 18-decimal scale of prices. `moveFee` works on the token itself, in its own units.
   */
  private async feeBalance(feeCurrency: Address, owner: Address) {
    const data = encodeFunctionData({ abi: erc20Abi, functionName: 'balanceOf', args: [owner] })
    return BigInt(await super.request<Hex>('eth_call', [{ to: feeCurrency, data }, 'latest']))
  }

  /** Moves a fee, in the token's own unit, to where fees go; a negative one is given back. */
  private async moveFee({ address }: Token, payer: Address, fee: bigint) {
    const slots = [payer, FEE_HANDLER].map((owner) => slotOf(TokenContract, 'balanceOf', owner))
    // Goes to the node directly: this runs inside a turn of `mine`, and the inherited `request`
    // would wait for that same turn to end and never return.
    const [paying = 0n, received = 0n] = await Promise.all(
      slots.map(async (slot) =>
        BigInt(await this.node.request<Hex>('eth_getStorageAt', [address, slot, 'latest']))
      )
    )
    // Checked before anything is written, so a failed charge changes neither balance. A refund
    // always passes, as a balance is never below a negative fee.
    if (paying < fee) {
      return false
    }
    const balances = [paying - fee, received + fee]
    await Promise.all(
      balances.map((balance, index) => {
        // A storage slot takes a full 32-byte word. Writing it directly emits no Transfer event,
        // so the fee doesn't show up in the logs.
        const value = numberToHex(balance, { size: 32 })
        return this.node.request('anvil_setStorageAt', [address, slots[index], value])
      })
    )
    return true
  }

  /** An answer of the node, with the hashes and fees that the senders know. */
  private asSent(answer: unknown): unknown {
    if (this.byNodeHash.size === 0) {
      return answer
    }
    if (typeof answer === 'string') {
      // Replaces a node hash wherever it stands, as in a block's list of transactions or in a log.
      return this.byNodeHash.get(answer as Hex)?.hash ?? answer
    }
    if (Array.isArray(answer)) {
      return answer.map((item) => this.asSent(item))
    }
    if (answer === null || typeof answer !== 'object') {
      return answer
    }
    const record = answer as Record<string, unknown>
    const translated = Object.fromEntries(
      Object.entries(record).map(([key, value]) => [key, this.asSent(value)])
    )
    // Transactions carry `hash`, receipts and logs `transactionHash`. A block has `hash` and
    // `nonce` too, but its hash isn't in the map, so it isn't taken for a transaction.
    const transaction = this.byNodeHash.get((record.hash ?? record.transactionHash) as Hex)
    if (transaction && 'nonce' in record) {
      return { ...translated, ...transaction.fields }
    }
    // Receipts have this field and logs don't; a log gets its hash translated and nothing else.
    if (transaction && 'effectiveGasPrice' in record) {
      const effectiveGasPrice = numberToHex(transaction.effectiveGasPrice)
      return { ...translated, type: '0x7b', effectiveGasPrice }
    }
    return translated
  }
}

/**
 * The token's address can differ from the fee currency's, as with USDC and its adapter; use the
 * former for storage and the latter for balance calls.
 */
function findToken(feeCurrency: unknown): Token {
  const token = feeTokenOf(String(feeCurrency))
  if (!token) {
    throw refuse(`unregistered fee-currency address ${feeCurrency}`)
  }
  return token
}

/**
 * Keeps the signature apart from the other fields, because the hash that was signed covers only
 * those.
 */
function parse(
  raw: TransactionSerializedCIP64
): TransactionSerializableCIP64 & { signature: Signature & { yParity: number } } {
  try {
    const { r, s, v, yParity, ...transaction } = parseTransaction(
      raw
    ) as TransactionSerializableCIP64 & Signature
    return {
      ...(transaction as TransactionSerializableCIP64),
      signature: { r, s, yParity: yParity ?? Number(v) },
    }
  } catch {
    // -32602 is JSON-RPC's code for invalid parameters; the refusals elsewhere use -32000.
    throw new RpcError(-32602, 'Failed to decode transaction')
  }
}
