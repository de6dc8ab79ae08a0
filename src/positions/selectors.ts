/*
 * Derives views of the positions state: what the wallet holds, which pools it can earn with, what
 * it is all worth and which rewards wait to be claimed. The position lists start from one read
 * behind a feature gate, so a closed gate empties them together. The balance filter feeds the
 * total, the order by value and the claimable rewards; the last of these joins positions with
 * claim shortcuts and with the runs in state, through an id that holds the reward's amount. The
 * closing selectors pick the service's address and merge the status of its two requests.
 */
import { createSelector } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import type {
  ClaimablePosition,
  ClaimableShortcut,
  EarnPosition,
  Position,
  PositionToken,
} from 'src/positions/types'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import type { StoreState } from 'src/store/StoreState'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { networkConfig } from 'src/web3/networkConfig'
import { NetworkId } from 'src/web3/networks'

export const showPositionsSelector = () => getFeatureGate(StatsigFeatureGates.SHOW_POSITIONS)
export const showClaimShortcutsSelector = () =>
  getFeatureGate(StatsigFeatureGates.SHOW_CLAIM_SHORTCUTS)
export const allowHooksPreviewSelector = () =>
  getFeatureGate(StatsigFeatureGates.ALLOW_HOOKS_PREVIEW)

/**
 * Shared, since a fresh array on each call would be a new input to the memoized selectors below
 * and make them recompute on every state change.
 */
const noPositions: Position[] = []

/**
 * The gate isn't part of the state. A memoized selector that gets the same state object answers
 * without coming back here, so a gate that flips shows there from the next state change on.
 */
const positionsSelector = (state: StoreState) =>
  showPositionsSelector() ? state.positions.positions : noPositions

export const earnPositionIdsSelector = (state: StoreState) => state.positions.earnPositionIds
export const positionsStatusSelector = (state: StoreState) =>
  showPositionsSelector() ? state.positions.status : 'idle'
export const positionsFetchedAtSelector = (state: StoreState) => state.positions.positionsFetchedAt

/**
 * A text that isn't a number becomes NaN, which is not greater than 0, so it counts as no balance.
 */
const isPositive = ({ balance }: { balance: string }) => new BigNumber(balance).gt(0)

/**
 * A contract position has no balance of its own: one direct token above zero is enough, and an
 * empty token list means nothing is held.
 */
export const hasBalance = (position: Position) =>
  position.type === 'app-token' ? isPositive(position) : position.tokens.some(isPositive)

export const positionsWithBalanceSelector = createSelector([positionsSelector], (positions) =>
  positions.filter(hasBalance)
)

/**
 * Starts from the unfiltered positions, so pools in which the wallet holds nothing are included.
 */
export const earnPositionsSelector = createSelector(
  [positionsSelector, earnPositionIdsSelector],
  (positions, earnPositionIds) =>
    positions.filter(
      (position): position is EarnPosition =>
        position.type === 'app-token' &&
        !!position.dataProps &&
        earnPositionIds.includes(position.positionId)
    )
)

/** A position whose value the service doesn't tell counts as worth nothing. */
export function getPositionBalanceUsd(position: Position): BigNumber {
  // A share is worth balance times price, so "2.5" at "4" gives 10; a contract position brings its
  // value ready-made.
  const value =
    position.type === 'app-token'
      ? new BigNumber(position.balance).times(position.priceUsd)
      : new BigNumber(position.balanceUsd)
  // NaN plus anything is NaN, so a single unreadable value would spoil every sum.
  return value.isNaN() ? new BigNumber(0) : value
}

/**
 * Built once, so that the token selector below gets the same array each time. With all networks
 * asked for, a pool share found among the tokens is left out wherever it lives. If that leaves out
 * every held position, the total is 0, not null.
 */
const allNetworkIds = Object.values(NetworkId)

/** The value of all positions that the list of tokens doesn't count already. Null without positions. */
export const totalPositionsBalanceUsdSelector = createSelector(
  [positionsWithBalanceSelector, (state: StoreState) => tokensByIdSelector(state, allNetworkIds)],
  (positions, tokens): BigNumber | null =>
    positions.length
      ? positions
          .filter((position) => !('tokenId' in position && tokens[position.tokenId]))
          .reduce(
            (total, position) => total.plus(getPositionBalanceUsd(position)),
            new BigNumber(0)
          )
      : null
)

/**
 * Sorts a copy because sort works in place and the input is the cached result that other selectors
 * share.
 */
export const positionsByBalanceUsdSelector = createSelector(
  [positionsWithBalanceSelector],
  (positions) =>
    [...positions].sort(
      (a, b) => getPositionBalanceUsd(b).comparedTo(getPositionBalanceUsd(a)) ?? 0
    )
)

// Shortcuts and the rewards that they claim

export const shortcutsSelector = (state: StoreState) => state.positions.shortcuts
export const shortcutsStatusSelector = (state: StoreState) => state.positions.shortcutsStatus
export const triggeredShortcutsStatusSelector = (state: StoreState) =>
  state.positions.triggeredShortcutsStatus

export const claimableShortcutSelector = createSelector([shortcutsSelector], (shortcuts) =>
  shortcuts.filter(({ category }) => category === 'claim')
)

/** Holds the amount, so that a reward that has grown counts as a new one. */
export function getClaimableRewardId(
  positionAddress: string,
  { id, claimableTokens }: ClaimableShortcut
): string {
  // The leading 0 makes an empty list add up to 0, as a sum of no arguments would be NaN.
  const amount = BigNumber.sum(0, ...claimableTokens.map(({ balance }) => balance))
  // Balances "1.5" and "2" end the id with "-3.5". toFixed avoids exponents, so tiny and huge
  // amounts are written out in full.
  return `${id}-${positionAddress}-${amount.toFixed()}`
}

/**
 * Lists the claimable tokens of this level first, then those nested inside any token, claimable or
 * not.
 */
const getClaimableTokens = (tokens: PositionToken[]): PositionToken[] => [
  ...tokens.filter((token) => token.category === 'claimable' && isPositive(token)),
  ...tokens.flatMap((token) => getClaimableTokens(token.tokens ?? [])),
]

/**
 * Gives one entry per matching shortcut, so a position with two claim shortcuts appears twice,
 * both times with all of its claimable tokens.
 */
export const positionsWithClaimableRewardsSelector = createSelector(
  [positionsWithBalanceSelector, claimableShortcutSelector, triggeredShortcutsStatusSelector],
  (positions, shortcuts, triggered): ClaimablePosition[] =>
    positions.flatMap(({ availableShortcutIds, tokens, ...position }) => {
      const claimableTokens = getClaimableTokens(tokens)
      if (!claimableTokens.length) return []
      return shortcuts
        .filter(
          ({ id, appId, networkIds }) =>
            appId === position.appId &&
            networkIds.includes(position.networkId) &&
            availableShortcutIds.includes(id)
        )
        .map((shortcut) => {
          // The tokens must be attached before the lookup, because their amount is part of the id.
          // A reward that has grown finds no run and is idle again.
          const claimableShortcut = { ...shortcut, claimableTokens }
          const run = triggered[getClaimableRewardId(position.address, claimableShortcut)]
          // The same address may owe the same amount on another network.
          const status = run?.networkId === position.networkId ? run.status : 'idle'
          return { ...position, claimableShortcut, status }
        })
    })
)

// The service that reports all this

export const hooksPreviewApiUrlSelector = (state: StoreState) =>
  allowHooksPreviewSelector() ? state.positions.previewApiUrl : null

export const hooksApiUrlSelector = (state: StoreState): string =>
  hooksPreviewApiUrlSelector(state) ?? networkConfig.hooksApiUrl

/** How the preview's requests stand, as one. */
export function hooksPreviewStatusSelector(state: StoreState) {
  // A request whose gate is closed is left out, so its status can't hold back the other's.
  const statuses = [
    ...(showPositionsSelector() ? [state.positions.status] : []),
    ...(showClaimShortcutsSelector() ? [state.positions.shortcutsStatus] : []),
  ]
  if (statuses.includes('loading')) return 'loading'
  if (statuses.includes('error')) return 'error'
  // One success beside one idle is still idle. With both gates closed the list is empty and the
  // answer is success.
  return statuses.every((status) => status === 'success') ? 'success' : 'idle'
}
