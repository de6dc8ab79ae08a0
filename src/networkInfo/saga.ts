/*
 * Tells the store whether the network is there and where the user is. One detached task looks
 * after each: connectivity is asked for once and then followed through a channel, while the
 * location is asked for by keepAsking until fetchUserLocationData returns true. Both report by
 * dispatching an action.
 */
import { buffers, eventChannel } from 'redux-saga'
import { defaultCountryCodeSelector } from 'src/account/selectors'
import { isE2EEnv } from 'src/config'
import { setNetworkConnectivity, updateUserLocationData } from 'src/networkInfo/actions'
import { requestUserLocation } from 'src/networkInfo/api'
import { keepAsking } from 'src/networkInfo/keepAsking'
import type { UserLocationData } from 'src/networkInfo/types'
import { connectivity } from 'src/platform/connectivity'
import { getRegionCodeFromCountryCode } from 'src/utils/callingCodes'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { call, put, select, spawn, take } from 'typed-redux-saga'

const TAG = 'networkInfo/saga'

/** Where the end-to-end tests run, as far as the app is concerned. */
const E2E_LOCATION: UserLocationData = {
  countryCodeAlpha2: 'DE',
  region: null,
  ipAddress: '192.0.2.1',
}

/** Keeps the newest change until it is taken. */
const connectivityChannel = () =>
  eventChannel<boolean>((emit) => connectivity.subscribe(emit), buffers.sliding(1))

export function* subscribeToNetworkStatus() {
  // Subscribes before asking. A change during the first question waits in the channel and is
  // applied after the answer; the other way round it would be lost and the store would keep an
  // outdated state.
  const channel = yield* call(connectivityChannel)
  try {
    yield* call(updateConnectivity, yield* call(connectivity.isConnected))
    while (true) {
      // Caught inside the loop, so a failed update is logged and the next change is still taken.
      try {
        yield* call(updateConnectivity, yield* take(channel))
      } catch (error) {
        Logger.error(
          `${TAG}@subscribeToNetworkStatus`,
          'Failed to watch network status',
          ensureError(error)
        )
      }
    }
  } finally {
    // Reached on cancellation too, and ends the subscription behind the channel.
    channel.close()
  }
}

function* updateConnectivity(isConnected: boolean) {
  // The logger learns of the change first, so it is up to date when the store's listeners react.
  Logger.setIsNetworkConnected(isConnected)
  yield* put(setNetworkConnectivity(isConnected))
}

/** Until the service answers, the device's own guess has to do. */
export function* fetchUserLocationData() {
  let location: UserLocationData
  let isAnswered = true
  try {
    location = yield* call(requestUserLocation)
  } catch (error) {
    Logger.error(
      `${TAG}:fetchUserLocationData`,
      'Failed to fetch user location',
      ensureError(error)
    )
    location = yield* call(estimateUserLocation)
    // The guess is stored all the same, but false makes keepAsking go on, and a later answer
    // replaces it.
    isAnswered = false
  }
  yield* put(updateUserLocationData(isE2EEnv ? E2E_LOCATION : location))
  return isAnswered
}

/** What the device itself knows. */
function* estimateUserLocation() {
  // Without a calling code the country stays null.
  const callingCode = yield* select(defaultCountryCodeSelector)
  return {
    countryCodeAlpha2: callingCode ? getRegionCodeFromCountryCode(callingCode) : null,
    region: null,
    ipAddress: yield* call(readIpAddress),
  }
}

/**
 * A failed lookup becomes null, so the country can still be stored.
 */
const readIpAddress = () => connectivity.ipAddress().catch(() => null)

export function* networkInfoSaga() {
  // Spawned tasks are detached: an error in one ends neither the other nor this saga.
  yield* spawn(subscribeToNetworkStatus)
  yield* spawn(keepAsking, fetchUserLocationData)
}
