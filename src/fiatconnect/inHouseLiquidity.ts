// The maker's backend between Persona, which verifies a person, and the providers, which want to know.

import { KycStatus } from 'src/account/types'
import { hasStatus } from 'src/api/ApiError'
import type { Schema } from 'src/api/checked'
import type { RequestOptions } from 'src/api/request'
import type { SiweSession } from 'src/api/SiweSession'
import { ifValid, recordOf, shortText } from 'src/api/schemas'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import type { FiatConnectProviderInfo, KycSchema, KycStatusResponse } from 'src/fiatconnect/types'
import { createWalletSession } from 'src/fiatconnect/walletSession'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

export const AUTH_COOKIE = 'FIATCONNECT-PROVIDER-COOKIE'

const kycStatusReply = v.object({
  kycStatus: recordOf(shortText, 'KYC status'),
  persona: ifValid(v.enum(KycStatus)),
})

interface Kyc {
  providerInfo: FiatConnectProviderInfo
  kycSchema: KycSchema
}

let client: SiweSession | undefined

/** The one session with the backend. */
export async function getClient() {
  client ??= await createWalletSession(networkConfig.inHouseLiquidityURL, {
    chainId: Number(networkConfig.networkId),
    headers: { 'Content-Type': 'application/json' },
  })
  return client
}

/** Hands over the session at the provider, in which the backend acts in the user's name. */
export async function getAuthHeaders({ providerInfo }: { providerInfo: FiatConnectProviderInfo }) {
  const { id, baseUrl, apiKey } = providerInfo
  const { session } = await getFiatConnectClient(id, baseUrl, apiKey)
  try {
    if (!session.isLoggedIn()) await session.login()
  } catch (error) {
    // Signing in at the backend would ask for the refused PIN once more. After other failures the backend refuses.
    if (isPinInputCancelled(error)) throw error
  }
  return { [AUTH_COOKIE]: JSON.stringify(await session.getCookies()) }
}

interface Request<Options> {
  /** In whose session the backend is to act. */
  providerInfo?: FiatConnectProviderInfo
  path: string
  options: Options
}

/** As `request` of the HTTP client, in the session with the backend. */
export function makeRequest<Reply>(
  request: Request<RequestOptions & { reply: Schema<Reply> }>
): Promise<Reply>
export function makeRequest(request: Request<RequestOptions>): Promise<void>
export async function makeRequest({ providerInfo, path, options }: Request<RequestOptions>) {
  const headers = providerInfo && (await getAuthHeaders({ providerInfo }))
  const session = await getClient()
  return session.request(networkConfig.inHouseLiquidityURL + path, { ...options, headers })
}

/** For a status that says that things are already as the request wants them. */
const unlessAnswered = (harmlessStatus: number) => (error: unknown) => {
  if (!hasStatus(error, harmlessStatus)) throw error
}

const kycPath = ({ id }: FiatConnectProviderInfo) => `/fiatconnect/kyc/${encodeURIComponent(id)}`

export function verifyWalletAddress({ walletAddress }: { walletAddress: string | null }) {
  if (!walletAddress) throw new Error('Cannot call IHL because walletAddress is null')
  return { walletAddress }
}

export const createPersonaAccount = ({ walletAddress }: { walletAddress: string }) =>
  makeRequest({
    path: '/persona/account/create',
    options: {
      json: { accountAddress: walletAddress },
      failure: ({ status }) =>
        `Got non-ok/409 response from IHL while creating Persona account: ${status}`,
    },
  }).catch(unlessAnswered(409))

export const getKycStatus = ({
  providerInfo,
  kycSchemas,
}: {
  providerInfo: FiatConnectProviderInfo
  kycSchemas: KycSchema[]
}): Promise<KycStatusResponse> =>
  makeRequest({
    providerInfo,
    path: kycPath(providerInfo),
    options: {
      query: { kycSchemas: kycSchemas.join(',') },
      reply: kycStatusReply,
      failure: ({ status }) => `Got non-ok response from IHL while fetching KYC: ${status}`,
    },
  })

/** Has the backend give the provider what Persona has verified. */
export const postKyc = ({ providerInfo, kycSchema }: Kyc) =>
  makeRequest({
    providerInfo,
    path: `${kycPath(providerInfo)}/${kycSchema}`,
    options: {
      method: 'POST',
      failure: ({ status }) => `Got non-ok response from IHL while posting KYC: ${status}`,
    },
  })

export const deleteKyc = ({ providerInfo, kycSchema }: Kyc) =>
  makeRequest({
    providerInfo,
    path: `${kycPath(providerInfo)}/${kycSchema}`,
    options: {
      method: 'DELETE',
      failure: ({ status }) => `Got non-ok/404 response from IHL while deleting KYC: ${status}`,
    },
  }).catch(unlessAnswered(404))
