import { Platform } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import { type Answer, ApiError, hasStatus } from 'src/api/ApiError'
import { request } from 'src/api/request'
import { SiweSession } from 'src/api/SiweSession'
import { longText, maybe } from 'src/api/schemas'
import { SMS_TIMEOUT_DURATION } from 'src/config'
import { getWalletAddressFromPrivateKey } from 'src/keylessBackup/encryption'
import type { EncryptedMnemonic } from 'src/keylessBackup/types'
import { appInfo } from 'src/platform/appInfo'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { signerOf } from 'src/web3/keys'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

const SESSION_DURATION_MS = 300_000

// The phone number's share

const client = () => ({ clientPlatform: Platform.OS, clientBundleId: appInfo.bundleId })

/** The server's own words, which get logged, without what they may quote of the request. */
const textWithout =
  (...secrets: string[]) =>
  ({ body }: Answer) =>
    secrets.reduce((text, secret) => text.replaceAll(secret, '<purged>'), body)

export const issueSmsCode = (phoneNumber: string) =>
  request(networkConfig.cabIssueSmsCodeUrl, {
    json: { phoneNumber, ...client() },
    timeout: SMS_TIMEOUT_DURATION,
    failure: textWithout(phoneNumber),
  })

const filledText = v.pipe(longText, v.nonEmpty())

/** The token proves the number when the backup is stored. */
export const issueAppKeyshare = (phoneNumber: string, smsCode: string) =>
  request(networkConfig.cabIssueAppKeyshareUrl, {
    json: { phoneNumber, smsCode, ...client() },
    reply: v.object({ keyshare: filledText, token: filledText }),
    failure: textWithout(phoneNumber, smsCode),
  })

// The backup

function messageOf(body: string): unknown {
  try {
    return JSON.parse(body).message
  } catch {
    return undefined
  }
}

const failedTo =
  (verb: string) =>
  ({ status, body }: Answer) =>
    `Failed to ${verb} encrypted mnemonic with status ${status}, message ${messageOf(body)}`

export async function storeEncryptedMnemonic({
  encryptedMnemonic,
  encryptionAddress,
  jwt,
}: {
  encryptedMnemonic: EncryptedMnemonic
  encryptionAddress: string
  jwt: string
}) {
  try {
    await request(networkConfig.cabStoreEncryptedMnemonicUrl, {
      json: { encryptedMnemonic, encryptionAddress, token: jwt },
      failure: failedTo('post'),
    })
  } catch (error) {
    if (error instanceof ApiError && error.kind === 'status') {
      AppAnalytics.track(KeylessBackupEvents.cab_post_encrypted_mnemonic_failed, {
        backupAlreadyExists: error.status === 409,
      })
    }
    throw error
  }
}

function getSIWEClient(encryptionPrivateKey: string) {
  const timeouts = DynamicConfigs[StatsigDynamicConfigs.WALLET_NETWORK_TIMEOUT_SECONDS]
  return new SiweSession({
    accountAddress: getWalletAddressFromPrivateKey(encryptionPrivateKey),
    chainId: Number(networkConfig.networkId),
    sessionDurationMs: SESSION_DURATION_MS,
    loginUrl: networkConfig.cabLoginUrl,
    clockUrl: networkConfig.cabClockUrl,
    timeout: getDynamicConfigParams(timeouts).default * 1000,
    sign: (message) => signerOf(encryptionPrivateKey).signMessage({ message }),
  })
}

/** Nothing when the server holds no backup under this key. */
export async function getEncryptedMnemonic(
  encryptionPrivateKey: string
): Promise<EncryptedMnemonic | undefined> {
  try {
    const { encryptedMnemonic } = await getSIWEClient(encryptionPrivateKey).request(
      networkConfig.cabGetEncryptedMnemonicUrl,
      { reply: v.object({ encryptedMnemonic: maybe(longText) }), failure: failedTo('get') }
    )
    return encryptedMnemonic
  } catch (error) {
    if (hasStatus(error, 404)) return undefined
    throw error
  }
}

export const deleteEncryptedMnemonic = (encryptionPrivateKey: string) =>
  getSIWEClient(encryptionPrivateKey).request(networkConfig.cabDeleteEncryptedMnemonicUrl, {
    method: 'DELETE',
    failure: failedTo('delete'),
  })
