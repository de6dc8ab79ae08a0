// The maker's backend between Persona, which verifies a person, and the providers, which want to know.

import { KycStatus } from 'src/account/types'
import { hasStatus } from 'src/api/ApiError'
import type { RequestOptions } from 'src/api/request'
import type { SiweSession } from 'src/api/SiweSession'
import { ifValid, recordOf, shortText } from 'src/api/schemas'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import type { FiatConnectProviderInfo, KycSchema, KycStatusResponse } from 'src/fiatconnect/types'
import { createWalletSession } from 'src/fiatconnect/walletSession'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

const AUTH_COOKIE = 'FIATCONNECT-PROVIDER-COOKIE'

const kycStatusReply = v.object({
  kycStatus: recordOf(shortText, 'KYC status'),
  persona: ifValid(v.enum(KycStatus)),
})

interface Kyc {
  providerInfo: FiatConnectProviderInfo
  kycSchema: KycSchema
}

let client: SiweSession | undefined

async function getClient() {
  client ??= await createWalletSession(networkConfig.inHouseLiquidityURL, {
    chainId: Number(networkConfig.networkId),
    headers: { 'Content-Type': 'application/json' },
  })
  return client
}

/** Hands over the session at the provider, in which the backend acts in the user's name. */
async function getAuthHeaders({ id, baseUrl, apiKey }: FiatConnectProviderInfo) {
  const { session } = await getFiatConnectClient(id, baseUrl, apiKey)
  try {
    if (!session.isLoggedIn()) await session.login()
  } catch (error) {
    // Signing in at the backend would ask for the refused PIN once more. After other failures the backend refuses.
    if (isPinInputCancelled(error)) throw error
  }
  return { [AUTH_COOKIE]: JSON.stringify(await session.getCookies()) }
}

async function makeRequest({
  providerInfo,
  path,
  options,
  doing,
  harmlessStatus,
}: {
  providerInfo?: FiatConnectProviderInfo
  path: string
  options: RequestOptions
  doing: string
  /** Says that things are already as the request wants them. */
  harmlessStatus?: number
}) {
  const headers = providerInfo && (await getAuthHeaders(providerInfo))
  const session = await getClient()
  try {
    await session.request(networkConfig.inHouseLiquidityURL + path, {
      ...options,
      headers,
      failure: refusal(doing, harmlessStatus),
    })
  } catch (error) {
    if (!harmlessStatus || !hasStatus(error, harmlessStatus)) throw error
  }
}

const refusal =
  (doing: string, harmlessStatus?: number): RequestOptions['failure'] =>
  ({ status }) =>
    `Got non-ok${harmlessStatus ? `/${harmlessStatus}` : ''} response from IHL while ${doing}: ${status}`

const kycPath = ({ id }: FiatConnectProviderInfo) => `/fiatconnect/kyc/${encodeURIComponent(id)}`

export function verifyWalletAddress({ walletAddress }: { walletAddress: string | null }) {
  if (!walletAddress) throw new Error('Cannot call IHL because walletAddress is null')
  return { walletAddress }
}

export const createPersonaAccount = ({ walletAddress }: { walletAddress: string }) =>
  makeRequest({
    path: '/persona/account/create',
    options: { json: { accountAddress: walletAddress } },
    doing: 'creating Persona account',
    harmlessStatus: 409,
  })

export async function getKycStatus({
  providerInfo,
  kycSchemas,
}: {
  providerInfo: FiatConnectProviderInfo
  kycSchemas: KycSchema[]
}): Promise<KycStatusResponse> {
  const headers = await getAuthHeaders(providerInfo)
  const session = await getClient()
  return session.request(networkConfig.inHouseLiquidityURL + kycPath(providerInfo), {
    query: { kycSchemas: kycSchemas.join(',') },
    headers,
    reply: kycStatusReply,
    failure: refusal('fetching KYC'),
  })
}

/** Has the backend give the provider what Persona has verified. */
export const postKyc = ({ providerInfo, kycSchema }: Kyc) =>
  makeRequest({
    providerInfo,
    path: `${kycPath(providerInfo)}/${kycSchema}`,
    options: { method: 'POST' },
    doing: 'posting KYC',
  })

export const deleteKyc = ({ providerInfo, kycSchema }: Kyc) =>
  makeRequest({
    providerInfo,
    path: `${kycPath(providerInfo)}/${kycSchema}`,
    options: { method: 'DELETE' },
    doing: 'deleting KYC',
    harmlessStatus: 404,
  })
