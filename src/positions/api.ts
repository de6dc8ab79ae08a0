import type { Schema } from 'src/api/checked'
import { type Query, request, withQuery } from 'src/api/request'
import { listOf, maybe } from 'src/api/schemas'
import { position, shortcut, swapTransaction, transaction } from 'src/positions/schemas'
import type { Position } from 'src/positions/types'
import { getDynamicConfigParams, getMultichainFeatures } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { appendPath } from 'src/utils/text'
import * as v from 'valibot'

/** In ms. The service asks many apps, each on its chains. */
const READ_TIMEOUT = 45_000
const TRIGGER_TIMEOUT = 30_000

/** A query that the base address has stays. */
export const getHooksApiFunctionUrl = (hooksApiUrl: string, functionPath: string) =>
  hooksApiUrl.replace(/^[^?#]*/, (path) => appendPath(path, functionPath)).replace(/#.*/s, '')

async function readList<Entry>(
  url: string,
  { entry, query, language }: { entry: Schema<Entry>; query: Query; language?: string }
) {
  const fullUrl = withQuery(url, query)
  const { data } = await request(fullUrl, {
    headers: language ? { 'Accept-Language': language } : {},
    timeout: READ_TIMEOUT,
    failure: ({ status, statusText }) => `Unable to fetch ${fullUrl}: ${status} ${statusText}`,
    reply: v.object({ data: listOf(entry, 'entry of the hooks API') }),
  })
  return data
}

/** The wallet's positions, then the pools that it doesn't hold. */
export async function fetchPositions({
  hooksApiUrl,
  walletAddress,
  language,
}: {
  hooksApiUrl: string
  walletAddress: string
  language: string
}) {
  const networkIds = getMultichainFeatures().showPositions
  const { supportedPools, supportedAppIds } = getDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.EARN_CONFIG]
  )
  const read = (functionPath: string, query: Query) =>
    readList(getHooksApiFunctionUrl(hooksApiUrl, functionPath), {
      entry: position,
      query,
      language,
    })
  const [held, pools] = await Promise.all([
    read('getPositions', { address: walletAddress, networkIds }),
    read('getEarnPositions', { networkIds, supportedPools, supportedAppIds }),
  ])

  const byId = new Map<string, Position>()
  for (const entry of [...held, ...pools]) {
    if (!byId.has(entry.positionId)) byId.set(entry.positionId, entry)
  }
  return {
    positions: [...byId.values()],
    earnPositionIds: pools.map(({ positionId }) => positionId),
  }
}

export const fetchShortcuts = (hooksApiUrl: string, walletAddress: string) =>
  readList(getHooksApiFunctionUrl(hooksApiUrl, 'v2/getShortcuts'), {
    entry: shortcut,
    query: { address: walletAddress, networkIds: getMultichainFeatures().showShortcuts },
  })

const triggered = v.object({
  data: v.object({
    // They build on one another, so one bad transaction spoils them all.
    transactions: v.array(transaction),
    dataProps: maybe(v.object({ swapTransaction: maybe(swapTransaction) })),
  }),
})

/** Has the service build the transactions that a shortcut takes. */
export async function triggerShortcutRequest(hooksApiUrl: string, body: object) {
  const { data } = await request(getHooksApiFunctionUrl(hooksApiUrl, 'triggerShortcut'), {
    json: body,
    timeout: TRIGGER_TIMEOUT,
    failure: ({ status, statusText }) => `Unable to trigger shortcut: ${status} ${statusText}`,
    reply: triggered,
  })
  return data
}
