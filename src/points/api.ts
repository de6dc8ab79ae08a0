import { authorizationHeader } from 'src/api/authorization'
import { request } from 'src/api/request'
import {
  amount,
  anyRecord,
  dateText,
  ifValid,
  listOf,
  shortText,
  webAddress,
} from 'src/api/schemas'
import {
  isClaimActivityId,
  isPointsActivityId,
  type PointsActivityId,
  type PointsConfig,
  type PointsEvent,
} from 'src/points/types'
import { currentState } from 'src/store/currentStore'
import { networkConfig } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'
import { retrieveSignedMessage } from 'src/web3/signedMessage'
import * as v from 'valibot'

const PAGE_SIZE = 10

const points = v.pipe(v.number(), v.finite())

export async function fetchBalance(address: string): Promise<string> {
  const { balance } = await request(networkConfig.getPointsBalanceUrl, {
    query: { address },
    reply: v.object({ balance: amount }),
    failure: ({ status, statusText }) => `Failed to fetch points balance: ${status} ${statusText}`,
  })
  return balance
}

const activity = v.object({
  pointsAmount: v.pipe(points, v.gtValue(0)),
  previousPointsAmount: ifValid(points),
})

/** The activities that this version knows and that earn something. */
export async function fetchConfig(): Promise<PointsConfig> {
  const { config } = await request(networkConfig.getPointsConfigUrl, {
    reply: v.object({ config: v.object({ activitiesById: anyRecord }) }),
    failure: ({ status, statusText }) => `Failed to fetch points config: ${status} ${statusText}`,
  })
  const activitiesById: PointsConfig['activitiesById'] = {}
  for (const [id, entry] of Object.entries(config.activitiesById)) {
    const parsed = v.safeParse(activity, entry)
    if (isPointsActivityId(id) && parsed.success) activitiesById[id] = parsed.output
  }
  return { activitiesById }
}

const record = v.object({
  activityId: v.custom<PointsActivityId>(isClaimActivityId),
  pointsAmount: points,
  createdAt: dateText,
  metadata: ifValid(
    v.object({
      from: ifValid(shortText),
      to: ifValid(shortText),
      tokenId: ifValid(shortText),
      liveLinkType: ifValid(shortText),
    })
  ),
})

const isOfKnownKind = (entry: unknown) =>
  v.is(anyRecord, entry) && isClaimActivityId(entry.activityId)

const historyPage = v.object({
  // Records of other kinds are no fault of the reply, even when the page has nothing else.
  data: v.pipe(
    v.array(v.unknown()),
    v.transform((entries): unknown => entries.filter(isOfKnownKind)),
    listOf(record, 'points record')
  ),
  hasNextPage: ifValid(v.boolean()),
  nextPageUrl: ifValid(webAddress),
})

/** The first page, or the one at an address that the page before it gave. */
export const fetchHistory = (address: string, pageUrl?: string | null) =>
  request(pageUrl ?? networkConfig.getPointsHistoryUrl, {
    query: pageUrl ? undefined : { address, pageSize: PAGE_SIZE },
    reply: historyPage,
    failure: ({ body }) => body,
  })

/** Fails unless the service has accepted the report. */
export async function fetchTrackPointsEventsEndpoint(event: PointsEvent): Promise<void> {
  const signedMessage = await retrieveSignedMessage()
  if (!signedMessage) {
    throw new Error(`No signed message found when tracking points event ${event.activityId}`)
  }
  await request(networkConfig.trackPointsEventUrl, {
    headers: authorizationHeader(walletAddressSelector(currentState()), signedMessage),
    json: event,
    failure: ({ status, body }) =>
      `Failed to track points event ${event.activityId}: ${status} ${body}`,
  })
}
