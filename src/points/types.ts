import type { NetworkId } from 'src/web3/networks'

const pointsActivityIds = ['create-wallet', 'swap', 'create-live-link', 'deposit-earn'] as const

/** What earns points. The service may know more kinds than this version of the app. */
export type PointsActivityId = (typeof pointsActivityIds)[number]

export const isPointsActivityId = (value: unknown): value is PointsActivityId =>
  pointsActivityIds.includes(value as PointsActivityId)

/** Whether the history can show a record of this kind. */
export const isClaimActivityId = isPointsActivityId

export interface PointsActivity {
  /** Awarded each time. */
  pointsAmount: number
  /** Before the last change. */
  previousPointsAmount?: number
}

/** An activity as the points screen offers it. */
export interface OfferedActivity extends PointsActivity {
  activityId: PointsActivityId
  completed: boolean
}

export interface PointsConfig {
  activitiesById: Partial<Record<PointsActivityId, PointsActivity>>
}

export interface PointsHistoryRecord {
  activityId: PointsActivityId
  pointsAmount: number
  /** ISO 8601. */
  createdAt: string
  /** Token ids: `from` and `to` of a swap, `tokenId` of a link or a deposit. */
  metadata?: { from?: string; to?: string; tokenId?: string; liveLinkType?: string }
}

export interface PointsHistoryItem extends Omit<PointsHistoryRecord, 'createdAt'> {
  /** In ms. */
  timestamp: number
}

interface OnChain {
  transactionHash: string
  networkId: NetworkId
}

/** The report of one activity. */
export type PointsEvent =
  | { activityId: 'create-wallet' }
  | (OnChain & { activityId: 'swap'; fromTokenId: string; toTokenId: string; swapId?: string })
  | (OnChain & {
      activityId: 'create-live-link'
      liveLinkType: 'erc20'
      beneficiaryAddress: string
      tokenId: string
      amount: string
    })
  | (OnChain & { activityId: 'deposit-earn'; tokenId: string })

/** A report that the service hasn't accepted yet. */
export interface PendingPointsEvent {
  id: string
  /** When it was queued, in ISO 8601. */
  timestamp: string
  event: PointsEvent
}
