/*
 * Derives from the home state what may be shown now: notifications, inbox messages and the NFT
 * campaign's sheets. Feature gates are read on each call rather than from the state, so a
 * selector's answer can change while the state stays the same. Only the notification filter is
 * memoized, on the notifications and the user's location.
 */
import { createSelector } from '@reduxjs/toolkit'
import {
  type CleverTapInboxMessage,
  NftCelebrationStatus,
  type RemoteNotification,
} from 'src/home/types'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { appInfo } from 'src/platform/appInfo'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import type { StoreState } from 'src/store/StoreState'
import { isVersionInRange } from 'src/utils/versions'

/** The remote notifications that this user may see now, by id. */
export const getExtraNotifications = createSelector(
  (state: StoreState) => state.home.notifications,
  userLocationDataSelector,
  (notifications, { countryCodeAlpha2 }) => {
    // The entry is checked first because the state's record may hold undefined under an id.
    const isMeantForUser = (notification: RemoteNotification | undefined) =>
      notification &&
      !notification.dismissed &&
      isVersionInRange(appInfo.version, notification.minVersion, notification.maxVersion) &&
      isMeantForCountry(notification, countryCodeAlpha2)
    // The cast tells the compiler what the filter has ensured: no undefined entry is left.
    return Object.fromEntries(
      Object.entries(notifications).filter(([, notification]) => isMeantForUser(notification))
    ) as Record<string, RemoteNotification>
  }
)

/** While the user's country is unknown, a card with conditions on it stays hidden. */
function isMeantForCountry(
  { countries, blockedCountries }: RemoteNotification,
  country: string | null
) {
  // An empty list counts as no condition, just like a missing one.
  if (!countries?.length && !blockedCountries?.length) return true
  if (!country) return false
  // The block list wins: with "DE" in both lists, a user in "DE" sees nothing. With only "US"
  // blocked, "DE" passes.
  return (!countries?.length || countries.includes(country)) && !blockedCountries?.includes(country)
}

/**
 * One shared array, since a new one on each call would look like a change to subscribers and draw
 * them again.
 */
const noMessages: CleverTapInboxMessage[] = []

export const cleverTapInboxMessagesSelector = (state: StoreState) =>
  getFeatureGate(StatsigFeatureGates.CLEVERTAP_INBOX)
    ? state.home.cleverTapInboxMessages
    : noMessages

export const hasVisitedHomeSelector = (state: StoreState) => state.home.hasVisitedHome

export const nftCelebrationSelector = (state: StoreState) => state.home.nftCelebration

export const showNftCelebrationSelector = (state: StoreState) =>
  getFeatureGate(StatsigFeatureGates.SHOW_NFT_CELEBRATION) &&
  state.home.nftCelebration?.status === NftCelebrationStatus.celebrationReadyToDisplay

/**
 * Compares with the clock, so the reward expires without any action; a component notices when the
 * selector next runs.
 */
export function showNftRewardSelector(state: StoreState) {
  const celebration = state.home.nftCelebration
  return (
    getFeatureGate(StatsigFeatureGates.SHOW_NFT_REWARD) &&
    !!celebration &&
    // A date that can't be read counts as passed.
    Date.parse(celebration.rewardExpirationDate) > Date.now() &&
    (celebration.status === NftCelebrationStatus.rewardReadyToDisplay ||
      celebration.status === NftCelebrationStatus.reminderReadyToDisplay)
  )
}
