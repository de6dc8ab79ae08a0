import { decodeFunctionData, erc20Abi, type Hex, parseEventLogs } from 'viem'
import type { Describer } from '../api/feedItems'
import { addressOf } from '../swap/exchange'
import { tokensOf } from '../tokens'
import { POOL, poolAbi, pools, shareOf } from './pools'

function callOf(data: Hex) {
  try {
    return decodeFunctionData({ abi: poolAbi, data })
  } catch {
    return undefined
  }
}

/** Deposits, withdrawals and claims. One that failed tells what it asked for. */
export const describePoolCall: Describer = ({ transaction, networkId, address, feed, amount }) => {
  const { from, to, input, logs, movements } = transaction
  const pool = pools.find((one) => one.networkId === networkId)
  const call = to === POOL && from === address && callOf(input)
  if (!pool || !call) return undefined
  const { asset, reward, appName, appId: providerId } = pool
  const isLegacy = feed === 'legacy'
  const received = movements.find((movement) => movement.to === address)?.units
  const shares = parseEventLogs({ abi: erc20Abi, eventName: 'Transfer', logs }).find(
    (event) => event.address === POOL
  )?.args.value
  const unit = 10n ** BigInt(18 - asset.decimals)
  /** The shares that so much of the asset was exchanged for, valued at that price. */
  const inShares = (assets: bigint, units = shares ?? assets * unit) =>
    amount(shareOf(pool, Number(assets * unit) / Number(units || 1n)), units)
  const deposit = (assets: bigint) => ({
    providerId,
    outAmount: amount(asset, assets),
    inAmount: inShares(assets),
  })

  switch (call.functionName) {
    case 'deposit': {
      const [assets] = call.args
      return isLegacy
        ? { type: 'EARN_DEPOSIT', ...deposit(assets) }
        : { type: 'DEPOSIT', appName, outAmount: amount(asset, assets) }
    }
    case 'swapAndDeposit': {
      const [sell, sellAmount, assets] = call.args
      const token = tokensOf(networkId).find((one) => addressOf(one) === sell.toLowerCase())
      if (!token) return undefined
      const [sold, bought] = [amount(token, sellAmount), amount(asset, assets)]
      // The older feed tells a swap from the wallet's side, the newer one from the exchange's.
      return isLegacy
        ? {
            type: 'EARN_SWAP_DEPOSIT',
            swap: { outAmount: sold, inAmount: bought },
            deposit: deposit(assets),
          }
        : {
            type: 'DEPOSIT',
            appName,
            outAmount: bought,
            swap: { inAmount: sold, outAmount: bought },
          }
    }
    case 'withdraw': {
      const [units] = call.args
      const assets = received ?? units / unit
      const inAmount = amount(asset, assets)
      return isLegacy
        ? { type: 'EARN_WITHDRAW', providerId, inAmount, outAmount: inShares(assets, units) }
        : { type: 'WITHDRAW', appName, inAmount }
    }
    case 'claim': {
      if (!reward) return undefined
      const claimed = amount(reward.token, received ?? 0n)
      return isLegacy
        ? { type: 'EARN_CLAIM_REWARD', providerId, amount: claimed }
        : { type: 'CLAIM_REWARD', appName, amount: claimed }
    }
    default:
      return undefined
  }
}
