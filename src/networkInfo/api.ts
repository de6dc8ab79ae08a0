import { ApiError } from 'src/api/ApiError'
import { request } from 'src/api/request'
import type { UserLocationData } from 'src/networkInfo/types'
import { networkConfig } from 'src/web3/networkConfig'

const failed = (status: number, error: unknown) =>
  `IP address fetch failed with status code ${status}. Error: ${String(error).slice(0, 200)}`

const isTextOrNull = (value: unknown): value is string | null =>
  value === null || (typeof value === 'string' && value.length <= 256)

/** By hand: every start asks for the location, and the first screen has no use for valibot. */
function readLocation(json: unknown, status: number): UserLocationData {
  const { error, countryCodeAlpha2, region, ipAddress } = (json ?? {}) as Record<string, unknown>
  if (error) {
    throw new ApiError('badReply', failed(status, error))
  }
  // The country decides who may use the app. The rest may be left out.
  if (!isTextOrNull(countryCodeAlpha2)) {
    throw new ApiError('badReply', 'Unexpected reply of the location service')
  }
  return {
    countryCodeAlpha2,
    region: isTextOrNull(region) ? region : null,
    ipAddress: isTextOrNull(ipAddress) ? ipAddress : null,
  }
}

export const requestUserLocation = () =>
  request(networkConfig.fetchUserLocationDataUrl, {
    reply: readLocation,
    failure: ({ status, body }) => failed(status, body),
  })
