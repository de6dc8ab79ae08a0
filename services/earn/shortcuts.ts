import {
  type Address,
  type EncodeFunctionDataParameters,
  encodeFunctionData,
  erc20Abi,
  type Hex,
  parseUnits,
} from 'viem'
import type { Chain } from '../chains/chain'
import { Refusal } from '../http'
import { addressOf, quote } from '../swap/exchange'
import { type Token, tokenId, tokensOf } from '../tokens'
import { POOL, type Pool, poolAbi, poolId } from './pools'
import { readPool } from './positions'

interface Amount {
  tokenId?: string
  amount?: string
  useMax?: boolean
}

export interface Trigger {
  address: Address
  appId?: string
  networkId?: string
  shortcutId?: string
  positionAddress?: string
  tokens?: Amount[]
  swapFromToken?: Amount
  enableAppFee?: boolean
}

export const poolCall = (call: Omit<EncodeFunctionDataParameters<typeof poolAbi>, 'abi'>) => ({
  to: POOL,
  data: encodeFunctionData({ abi: poolAbi, ...call } as EncodeFunctionDataParameters),
})

export const approval = (token: Token, units: bigint) => ({
  to: token.address!,
  data: encodeFunctionData({ abi: erc20Abi, functionName: 'approve', args: [POOL, units] }),
})

export function unitsOf(amount: unknown, decimals: number) {
  const units = /^\d{1,30}(\.\d+)?$/.test(`${amount}`) ? parseUnits(`${amount}`, decimals) : 0n
  if (!units) throw new Refusal(400, 'The amount is a number above zero, such as 12.5.')
  return units
}

function amountOf(wanted: string, [given]: Amount[] = []) {
  if (given?.tokenId !== wanted) throw new Refusal(400, `An amount of ${wanted} is needed`)
  return given
}

/**
 * The transactions of one of a pool's shortcuts. Calls of the pool name their gas: a node can't estimate
 * one that waits for an approval, and what it costs to work out the price changes by the second.
 */
export async function buildShortcut(pool: Pool, chain: Chain, trigger: Trigger) {
  const { asset } = pool
  const from = trigger.address
  const send = (call: Parameters<typeof poolCall>[0], use: number, value = '0') => ({
    from,
    ...poolCall(call),
    value,
    gas: `${use * 1.5}`,
    estimatedGasUse: `${use}`,
  })

  async function approvalIfNeeded(token: Token, units: bigint) {
    if (token.isNative) return []
    const data = encodeFunctionData({
      abi: erc20Abi,
      functionName: 'allowance',
      args: [from, POOL],
    })
    const allowed = await chain.request<Hex>('eth_call', [{ to: token.address, data }, 'latest'])
    return BigInt(allowed) < units ? [{ from, ...approval(token, units) }] : []
  }

  switch (trigger.shortcutId) {
    case 'deposit': {
      const units = unitsOf(amountOf(tokenId(asset), trigger.tokens).amount, asset.decimals)
      const deposit = send({ functionName: 'deposit', args: [units, from] }, 160_000)
      return { transactions: [...(await approvalIfNeeded(asset, units)), deposit] }
    }
    case 'swap-deposit': {
      const { swapFromToken, enableAppFee } = trigger
      const sell = tokensOf(pool.networkId).find(
        (token) => tokenId(token) === swapFromToken?.tokenId
      )
      const sellAmount = sell && unitsOf(swapFromToken?.amount, sell.decimals)
      const terms = sell && quote({ sell, buy: asset, sellAmount, user: from, enableAppFee })
      if (!terms || !sellAmount) throw new Refusal(404, 'No quote available')
      const args = [addressOf(sell), sellAmount, BigInt(terms.buyAmount)] as const
      const deposit = send({ functionName: 'swapAndDeposit', args }, 220_000, terms.value)
      return {
        transactions: [...(await approvalIfNeeded(sell, sellAmount)), deposit],
        dataProps: { swapTransaction: terms },
      }
    }
    case 'withdraw': {
      const { amount, useMax } = amountOf(poolId(pool), trigger.tokens)
      const held = (await readPool(chain, from)).shares
      const shares = useMax ? held : unitsOf(amount, 18)
      if (!held || shares > held) throw new Refusal(400, 'The wallet has not that many shares')
      return { transactions: [send({ functionName: 'withdraw', args: [shares] }, 120_000)] }
    }
    case 'claim-rewards': {
      if (!(await readPool(chain, from)).rewards) throw new Refusal(400, 'Nothing to claim')
      return { transactions: [send({ functionName: 'claim' }, 90_000)] }
    }
    default:
      throw new Refusal(400, `No shortcut ${trigger.shortcutId}`)
  }
}
