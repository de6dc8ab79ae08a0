import BigNumber from 'bignumber.js'
import { withoutRemainder } from 'src/components/formatValueToDisplay'
import type { PoolProperties } from 'src/earn/events'
import type { EarnPosition, SwapTransaction } from 'src/positions/types'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import {
  INTERNAL_RPC_SUPPORTED_NETWORKS,
  type NetworkId,
  networkIdToNetwork,
} from 'src/web3/networks'

export const holdsShare = (pool: EarnPosition) => new BigNumber(pool.balance).gt(0)

export const poolProperties = (pool: EarnPosition): PoolProperties => ({
  poolId: pool.positionId,
  providerId: pool.appId,
  networkId: pool.networkId,
  depositTokenId: pool.dataProps.depositTokenId,
})

/** How many of the deposit token one share is worth. */
const getPricePerShare = (pool: EarnPosition) => new BigNumber(pool.pricePerShare[0] ?? 1)

/** What the wallet's shares of the pool are worth. */
export const getEarnPositionBalanceValues = ({ pool }: { pool: EarnPosition }) => ({
  poolBalanceInUsd: withoutRemainder(new BigNumber(pool.balance).times(pool.priceUsd)),
  poolBalanceInDepositToken: withoutRemainder(getPricePerShare(pool).times(pool.balance)),
})

/** How many shares an amount of the deposit token takes: never more than there are. */
export const getSharesOf = (pool: EarnPosition, amount: BigNumber) =>
  BigNumber.min(amount.div(getPricePerShare(pool)), pool.balance)

/** In percent per year. */
export const getTotalYieldRate = (pool: EarnPosition) =>
  new BigNumber(pool.dataProps.yieldRates.reduce((sum, { percentage }) => sum + percentage, 0))

export const getSwapToAmountInDecimals = ({
  swapTransaction,
  fromAmount,
}: {
  swapTransaction: SwapTransaction
  fromAmount: BigNumber
}) => fromAmount.times(swapTransaction.price)

/** Whether the relay pays the gas of deposits and withdrawals there. */
export const isGasSubsidizedForNetwork = (networkId: NetworkId) =>
  INTERNAL_RPC_SUPPORTED_NETWORKS.includes(networkIdToNetwork[networkId]) &&
  getFeatureGate(StatsigFeatureGates.SUBSIDIZE_STABLECOIN_EARN_GAS_FEES)

/** What goes into the pool for an entered amount, which may be swapped on the way. */
export const getDepositAmount = (fromAmount: BigNumber, swapTransaction?: SwapTransaction) =>
  swapTransaction ? getSwapToAmountInDecimals({ swapTransaction, fromAmount }) : fromAmount
