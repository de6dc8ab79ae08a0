import { type Address, isAddress, zeroAddress } from 'viem'
import { accountService } from '../api/account'
import { feedService } from '../api/feed'
import { FAUCET } from '../chains/consts'
import { html } from '../html'
import { Refusal, type Request, type Routes } from '../http'
import type { Service, World } from '../service'
import { knownNetwork, networks } from '../tokens'
import { describePoolCall } from './feedItems'
import { POOL, type Pool, poolContracts, poolId, pools } from './pools'
import { heldPositions, readPool, sharePosition, shortcutIdsOf } from './positions'
import { approval, buildShortcut, poolCall, type Trigger, unitsOf } from './shortcuts'

function knownAddress(text: unknown): Address {
  if (typeof text !== 'string' || !isAddress(text, { strict: false })) {
    throw new Refusal(400, 'That is no address.')
  }
  return text
}

function poolOf(appId: unknown) {
  const pool = pools.find((one) => one.appId === appId)
  if (!pool) throw new Refusal(400, `No app ${appId}`)
  return pool
}

function poolsAskedFor({ query }: Request) {
  const networkIds = query.getAll('networkIds').map(knownNetwork)
  return pools.filter(({ networkId }) => networkIds.includes(networkId))
}

/** What wallets have in the pools, and the transactions that change it. */
export function hooksService({ chains, use }: World): Service {
  const account = use(accountService)
  use(feedService).describe(describePoolCall)

  async function sendAsFaucet({ networkId }: Pool, ...calls: object[]) {
    for (const call of calls) {
      const transaction = { from: FAUCET, gas: '0x80000', ...call }
      await chains[networkId].request('eth_sendTransaction', [transaction])
    }
    await chains[networkId].mine()
  }

  const routes: Routes = {
    'GET /api/hooks-api/getPositions': async (request) => {
      const owner = knownAddress(request.query.get('address'))
      const held = poolsAskedFor(request).map(async (pool) =>
        heldPositions(pool, await readPool(chains[pool.networkId], owner), request.origin)
      )
      return { data: (await Promise.all(held)).flat() }
    },
    'GET /api/hooks-api/getEarnPositions': async (request) => {
      const offered = poolsAskedFor(request)
        .filter(
          (pool) =>
            request.query.getAll('supportedPools').includes(poolId(pool)) ||
            request.query.getAll('supportedAppIds').includes(pool.appId)
        )
        .map(async (pool) =>
          sharePosition(pool, await readPool(chains[pool.networkId], zeroAddress), request.origin)
        )
      return { data: await Promise.all(offered) }
    },
    'GET /api/hooks-api/v2/getShortcuts': (request) => ({
      data: poolsAskedFor(request).flatMap((pool) =>
        shortcutIdsOf(pool).map((id) => ({
          id,
          appId: pool.appId,
          networkIds: [pool.networkId],
          category: id === 'claim-rewards' ? 'claim' : id,
        }))
      ),
    }),
    'POST /api/hooks-api/triggerShortcut': async ({ json }) => {
      const trigger = json<Trigger>()
      const pool = poolOf(trigger.appId)
      knownAddress(trigger.address)
      if (trigger.networkId !== pool.networkId || trigger.positionAddress !== POOL) {
        throw new Refusal(400, `${pool.appName} has no such pool`)
      }
      return { data: await buildShortcut(pool, chains[pool.networkId], trigger) }
    },

    'POST /test/pools/deposit': async ({ json }) => {
      const { address, appId, amount } = json()
      const pool = poolOf(appId)
      const units = unitsOf(amount, pool.asset.decimals)
      const deposit = poolCall({ functionName: 'deposit', args: [units, knownAddress(address)] })
      await sendAsFaucet(pool, approval(pool.asset, units), deposit)
      return {}
    },
    'POST /test/pools/reward': async ({ json }) => {
      const { address, appId, amount } = json()
      const pool = poolOf(appId)
      if (!pool.reward) throw new Refusal(400, `${pool.appName} pays no rewards.`)
      const { decimals, symbol } = pool.reward.token
      const args = [knownAddress(address), unitsOf(amount, decimals)] as const
      await sendAsFaucet(pool, poolCall({ functionName: 'grant', args }))
      return { message: `${amount} ${symbol} wait to be claimed.` }
    },
    'POST /test/pools/time': async ({ json }) => {
      const { days } = json()
      if (!/^\d{1,3}$/.test(`${days}`)) throw new Refusal(400, 'Up to 999 whole days.')
      const skip = poolCall({ functionName: 'skip', args: [BigInt(`${days}`) * 24n * 3600n] })
      await Promise.all(pools.map((pool) => sendAsFaucet(pool, skip)))
      return { message: `${days} days have passed in the pools.` }
    },
  }

  return {
    routes,
    contracts: poolContracts,
    gates: {
      allow_earn_partial_withdrawal: true,
      show_swap_and_deposit: true,
      subsidize_stablecoin_earn_gas_fees: true,
    },
    configs: {
      earn_config: {
        supportedPools: pools.map(poolId),
        supportedAppIds: pools.map(({ appId }) => appId),
      },
    },
    section: {
      title: 'Pools',
      body: () => html`
        <p>Deposits grow by the second and bring rewards by the hour. Nobody needs to wait for that:</p>
        <form action="/test/pools/time">
          <label>Days <input name="days" value="30" size="4" inputmode="numeric" required></label>
          <button>Let them pass</button>
        </form>
        <form action="/test/pools/reward">
          ${account.addressField()}
          <label>Reward <select name="appId">${pools
            .filter(({ reward }) => reward)
            .map(
              ({ appId, reward, networkId }) =>
                html`<option value="${appId}">${reward!.token.symbol} on ${networks[networkId].name}</option>`
            )}</select></label>
          <label>Size <input name="amount" value="2.5" size="8" inputmode="decimal" required></label>
          <button>Grant</button>
        </form>`,
    },
  }
}
