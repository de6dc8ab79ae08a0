import { FETCH_TIMEOUT_DURATION } from 'src/config'
import type { StoredTokenBalance, TokenInfo } from 'src/tokens/types'
import { inWholeTokens } from 'src/tokens/units'
import { getSupportedNetworkIdsForTokenBalances } from 'src/tokens/utils'
import { ensureError } from 'src/utils/ensureError'
import { fetchWithTimeout } from 'src/utils/fetchWithTimeout'
import { Logger } from 'src/utils/Logger'
import { gql } from 'src/utils/text'
import { networkConfig } from 'src/web3/networkConfig'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'

const TAG = 'tokens/balances'

/** What an address has of a token, in the token's smallest unit. */
interface RawBalance {
  tokenId: string
  tokenAddress: string | null
  balance: string
}

type RawBalances = Record<string, RawBalance | undefined>

/** What the service says of a token. Only the id and the network are always there. */
type ListedToken = Omit<
  StoredTokenBalance,
  'balance' | 'address' | 'symbol' | 'name' | 'decimals'
> & {
  address?: string | null
  symbol?: string | null
  name?: string | null
  decimals?: number | null
}

/** All tokens that the service knows, on all networks, with their prices. */
export async function getTokensInfo(): Promise<Record<string, ListedToken>> {
  const response = await fetchWithTimeout(networkConfig.getTokensInfoUrl)
  if (!response.ok) {
    Logger.error(TAG, 'Failure response fetching token info: ', response)
    throw new Error(
      `Failure response fetching token info. ${response.status}  ${response.statusText}`
    )
  }
  return response.json()
}

const userBalancesQuery = gql`
  query FetchUserBalances($address: Address!, $networkId: NetworkId) {
    userBalances(address: $address, networkId: $networkId) {
      balances {
        tokenId
        tokenAddress
        balance
      }
    }
  }
`

async function fetchBalancesOnNetwork(address: string, networkId: NetworkId) {
  const response = await fetchWithTimeout(`${networkConfig.blockchainApiUrl}/graphql`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
    body: JSON.stringify({
      query: userBalancesQuery,
      variables: { address, networkId: networkId.replaceAll('-', '_') },
    }),
  })
  if (!response.ok) {
    const { status, statusText } = response
    throw new Error(`Failed to fetch token balances for ${networkId}: ${status} ${statusText}`)
  }
  const { data } = await response.json()
  const balances: RawBalance[] | undefined = data?.userBalances?.balances
  if (!Array.isArray(balances)) {
    throw new Error(`No token balances for ${networkId} in the reply`)
  }
  return balances
}

/** @param address in lower case */
export async function fetchTokenBalancesForAddress(address: string): Promise<RawBalance[]> {
  const networkIds = getSupportedNetworkIdsForTokenBalances()
  const balances = await Promise.all(
    networkIds.map((networkId) => fetchBalancesOnNetwork(address, networkId))
  )
  return balances.flat()
}

export async function fetchTokenBalancesForAddressByTokenId(address: string): Promise<RawBalances> {
  const balances = await fetchTokenBalancesForAddress(address)
  return Object.fromEntries(balances.map((balance) => [balance.tokenId, balance]))
}

export function withBalance(token: ListedToken, rawBalance = '0'): StoredTokenBalance {
  const symbol = token.symbol ?? ''
  const decimals = token.decimals ?? null
  return {
    ...token,
    address: token.address ?? null,
    symbol,
    name: token.name ?? symbol,
    decimals: decimals ?? 0,
    // Units of unknown size are no amount.
    balance: decimals === null ? null : inWholeTokens(rawBalance, decimals),
  }
}

function readBalanceFromChain(
  { networkId, address }: Pick<TokenInfo, 'networkId' | 'address'>,
  owner: string
) {
  return new Promise<string>((resolve, reject) => {
    // With the client's loading and all its tries: every other balance waits for this one.
    const timer = setTimeout(() => reject(new Error('timed out')), FETCH_TIMEOUT_DURATION)
    import('src/chain/erc20Balance')
      .then(({ erc20Balance }) => erc20Balance(networkIdToNetwork[networkId], address!, owner))
      .then((balance) => resolve(balance.toString()), reject)
      .finally(() => clearTimeout(timer))
  })
}

/**
 * The new records of the tokens that the user added. The service may know their balances; the others
 * come from the chain. A token whose balance can't be read is left out.
 */
export async function fetchImportedTokenBalances(
  owner: string,
  importedTokens: TokenInfo[],
  knownBalances: RawBalances
): Promise<Record<string, StoredTokenBalance>> {
  const records: Record<string, StoredTokenBalance> = {}
  await Promise.all(
    importedTokens.map(async ({ lastKnownPriceUsd, ...token }) => {
      try {
        const balance =
          knownBalances[token.tokenId]?.balance ?? (await readBalanceFromChain(token, owner))
        records[token.tokenId] = {
          ...token,
          balance: inWholeTokens(balance, token.decimals),
          priceUsd: undefined,
        }
      } catch (error) {
        Logger.error(
          TAG,
          `Error fetching imported token balance with address ${token.address}`,
          ensureError(error)
        )
      }
    })
  )
  return records
}
