import { Platform } from 'react-native'
import { refusedWith } from 'src/api/ApiError'
import { walletAuthorization } from 'src/api/authorization'
import { request } from 'src/api/request'
import { SMS_TIMEOUT_DURATION } from 'src/config'
import { appInfo } from 'src/platform/appInfo'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

const client = { clientPlatform: Platform.OS, clientVersion: appInfo.version }

/** Has an SMS sent and gives the verification's id; null when the number is this wallet's already. */
export async function requestSmsCode(phoneNumber: string, inviterAddress: string | null) {
  try {
    const { data } = await request(networkConfig.verifyPhoneNumberUrl, {
      json: {
        phoneNumber,
        ...client,
        clientBundleId: appInfo.bundleId,
        inviterAddress: inviterAddress ?? undefined,
      },
      headers: await walletAuthorization(),
      timeout: SMS_TIMEOUT_DURATION,
      reply: v.object({ data: v.object({ verificationId: v.pipe(v.string(), v.nonEmpty()) }) }),
    })
    return data.verificationId
  } catch (error) {
    if (refusedWith(error, 'Phone number already verified')) return null
    throw error
  }
}

export const verifySmsCode = async (phoneNumber: string, verificationId: string, smsCode: string) =>
  request(networkConfig.verifySmsCodeUrl, {
    json: { phoneNumber, verificationId, smsCode, ...client },
    headers: await walletAuthorization(),
  })

export const revokePhoneNumber = async (phoneNumber: string) =>
  request(networkConfig.revokePhoneNumberUrl, {
    json: { phoneNumber, ...client },
    headers: await walletAuthorization(),
  })
