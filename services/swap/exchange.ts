/*
 * Prices trades between the listed tokens and encodes the contract call that makes them. The one
 * amount that a wish fixes is turned into dollars, from which come the price impact, the rate and
 * then the other amount. A trade within one network becomes a `swap` call, one across networks a
 * `bridge` call that a later `payOut` on the other network completes. Amounts enter and leave in
 * smallest units and are decimals in between.
 */
import BigNumber from 'bignumber.js'
import { type Address, encodeFunctionData, parseAbi, parseUnits, zeroAddress } from 'viem'
import { codeOf } from '../chains/genesis'
import Exchange from '../contracts/artifacts/Exchange.json'
import type { Placement } from '../contracts/placement'
import { nativeTokenOf, type Token, tokenId, tokens } from '../tokens'

/** The same on every chain. */
export const EXCHANGE: Address = '0xe8c4a49e000000000000000000000000000000e8'

export const exchangeAbi = parseAbi([
  'function swap(address sell, uint256 sellAmount, address buy, uint256 buyAmount) payable',
  'function bridge(address sell, uint256 sellAmount, uint256 fee, string buyTokenId, uint256 buyAmount) payable',
  'function payOut(address buy, address to, uint256 buyAmount)',
  'function setClosed(bool closed)',
])

const STOCK = '100000000'
/** A trade of this many dollars gets half the fair price. */
const DEPTH_USD = 20_000
const APP_FEE_PERCENT = 0.6
const CROSS_CHAIN_FEE_USD = 0.25

/**
 * A clone, so that the finer division here leaves the settings of the shared BigNumber alone.
 */
const Decimal = BigNumber.clone({ DECIMAL_PLACES: 40 })

/** The contract on each chain, with its stock of every listed token. */
export const exchangeContracts = tokens.map((token): Placement => {
  const { networkId } = token
  const stock = parseUnits(STOCK, token.decimals)
  // The native stock is the balance of the exchange itself. That of another token is an entry for
  // the exchange in the token's own `balanceOf` storage.
  return token.isNative
    ? { networkId, address: EXCHANGE, contract: Exchange, balance: stock }
    : {
        networkId,
        address: token.address!,
        contract: codeOf(token.symbol),
        storage: [['balanceOf', stock, EXCHANGE]],
      }
})

/** How the contract names a token. */
export const addressOf = (token: Token) => (token.isNative ? zeroAddress : token.address!)

/**
 * With `sellAmount` set the wish is a sale; otherwise `buyAmount` fixes the trade.
 */
export interface Wish {
  sell: Token
  buy: Token
  /** One of the two amounts, in smallest units. */
  sellAmount?: bigint
  buyAmount?: bigint
  user: Address
  slippagePercentage?: string
  enableAppFee?: boolean
}

/**
 * 1500000 units of a token with 6 decimals are 1.5 whole ones; `unitsOf` goes the other way.
 */
const whole = (units: bigint, { decimals }: Token) => new Decimal(`${units}`).shiftedBy(-decimals)
const unitsOf = (amount: BigNumber, { decimals }: Token, rounding: BigNumber.RoundingMode) =>
  BigInt(amount.shiftedBy(decimals).toFixed(0, rounding))

/** The terms of a trade and the call that makes it; nothing for one that can't be made. */
export function quote(wish: Wish) {
  const { sell, buy, user, slippagePercentage = '0', enableAppFee = false } = wish
  const isSelling = wish.sellAmount !== undefined
  const usd = isSelling
    ? whole(wish.sellAmount!, sell).times(sell.priceUsd)
    : whole(wish.buyAmount ?? 0n, buy).times(buy.priceUsd)
  // Impact is usd / (usd + 20,000): a trade of 5,000 dollars loses 0.2, one of 20,000 loses 0.5.
  // It stays below 1 however large the trade.
  const impact = usd.div(usd.plus(DEPTH_USD))
  const appFee = enableAppFee ? APP_FEE_PERCENT : 0
  // How many `buy` one `sell` gets. Between two one-dollar tokens, 5,000 dollars with the app fee
  // give 1 × 0.8 × 0.994 = 0.7952.
  const rate = new Decimal(sell.priceUsd)
    .div(buy.priceUsd)
    .times(new Decimal(1).minus(impact))
    .times(new Decimal(100).minus(appFee).shiftedBy(-2))
    .precision(10, BigNumber.ROUND_DOWN)
  // Tokens are compared by identity, so both have to be entries of the shared list, not copies.
  if (sell === buy || !rate.gt(0)) return undefined
  // The derived amount is rounded in favour of the exchange: what is sold goes up, what is bought
  // goes down.
  const sellAmount =
    wish.sellAmount ?? unitsOf(whole(wish.buyAmount ?? 0n, buy).div(rate), sell, BigNumber.ROUND_UP)
  const buyAmount =
    wish.buyAmount ?? unitsOf(whole(sellAmount, sell).times(rate), buy, BigNumber.ROUND_DOWN)
  // Catches a wish for nothing and a sale so small that what it buys rounds down to zero units.
  if (!sellAmount || !buyAmount) return undefined

  const isCrossChain = sell.networkId !== buy.networkId
  const native = nativeTokenOf(sell.networkId)
  // The fee is charged in the native token of the selling network: at a price of 0.50 dollars,
  // 0.25 dollars are 0.5 tokens.
  const fee = isCrossChain
    ? unitsOf(new Decimal(CROSS_CHAIN_FEE_USD).div(native.priceUsd), native, BigNumber.ROUND_UP)
    : 0n
  // A sale is priced in `buy` per `sell`, a purchase the other way round, so slippage is taken off
  // the one and added to the other. At 1 percent, a sale at 2 guarantees 1.98 and a purchase at
  // 0.5 guarantees 0.505. The encoded call carries the exact amounts, not this bound.
  const price = isSelling ? rate : new Decimal(1).div(rate)
  const slippage = price.times(slippagePercentage).shiftedBy(-2)
  return {
    swapType: isCrossChain ? 'cross-chain' : 'same-chain',
    price: price.toFixed(),
    guaranteedPrice: (isSelling ? price.minus(slippage) : price.plus(slippage)).toFixed(),
    sellAmount: `${sellAmount}`,
    buyAmount: `${buyAmount}`,
    allowanceTarget: sell.isNative ? zeroAddress : EXCHANGE,
    from: user,
    to: EXCHANGE,
    value: `${fee + (sell.isNative ? sellAmount : 0n)}`,
    data: isCrossChain
      ? encodeFunctionData({
          abi: exchangeAbi,
          functionName: 'bridge',
          args: [addressOf(sell), sellAmount, fee, tokenId(buy), buyAmount],
        })
      : encodeFunctionData({
          abi: exchangeAbi,
          functionName: 'swap',
          args: [addressOf(sell), sellAmount, addressOf(buy), buyAmount],
        }),
    gas: '200000',
    estimatedGasUse: '90000',
    estimatedPriceImpact: impact.times(100).toFixed(4),
    ...(enableAppFee && { appFeePercentageIncludedInPrice: `${appFee}` }),
    ...(isCrossChain && { maxCrossChainFee: `${fee}`, estimatedCrossChainFee: `${fee}` }),
  }
}
