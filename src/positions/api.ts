import { checked, type Schema } from 'src/api/checked'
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

/** Gives the good entries beside all that were sent. */
async function readList<Entry>(
  url: string,
  { entry, query, language }: { entry: Schema<Entry>; query: Query; language?: string }
) {
  const fullUrl = withQuery(url, query)
  const { data: sent } = await request(fullUrl, {
    headers: language ? { 'Accept-Language': language } : {},
    timeout: READ_TIMEOUT,
    failure: ({ status, statusText }) => `Unable to fetch ${fullUrl}: ${status} ${statusText}`,
    reply: v.object({ data: v.array(v.unknown()) }),
  })
  return { sent, good: checked(listOf(entry, 'entry of the hooks API'), sent, `reply of ${url}`) }
}

/** Where a record of the wallet's can't be read, the last known one stands for it. */
function withKnown(
  { sent, good }: { sent: unknown[]; good: Position[] },
  known: Position[]
): Position[] {
  const isAmong = (entries: unknown[], { positionId }: Position) =>
    entries.some((entry) => (entry as Partial<Position> | null)?.positionId === positionId)
  return good.concat(known.filter((one) => isAmong(sent, one) && !isAmong(good, one)))
}

/** The wallet's positions, then the pools that it doesn't hold. */
export async function fetchPositions({
  hooksApiUrl,
  walletAddress,
  language,
  known,
}: {
  hooksApiUrl: string
  walletAddress: string
  language: string
  /** What the last answer said. */
  known: Position[]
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
  const [ofWallet, { good: pools }] = await Promise.all([
    read('getPositions', { address: walletAddress, networkIds }),
    read('getEarnPositions', { networkIds, supportedPools, supportedAppIds }),
  ])

  const held = withKnown(ofWallet, known)
  const byId = new Map<string, Position>()
  for (const entry of [...held, ...pools]) {
    if (!byId.has(entry.positionId)) byId.set(entry.positionId, entry)
  }
  return {
    positions: [...byId.values()],
    earnPositionIds: pools.map(({ positionId }) => positionId),
    hasGaps: held.length < ofWallet.sent.length,
  }
}

export async function fetchShortcuts(hooksApiUrl: string, walletAddress: string) {
  const { good } = await readList(getHooksApiFunctionUrl(hooksApiUrl, 'v2/getShortcuts'), {
    entry: shortcut,
    query: { address: walletAddress, networkIds: getMultichainFeatures().showShortcuts },
  })
  return good
}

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
