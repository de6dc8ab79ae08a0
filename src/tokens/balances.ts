import { FETCH_TIMEOUT_DURATION } from 'src/config'
import type { FoundBalances, ListedToken } from 'src/tokens/api'
import type { StoredTokenBalance, StoredTokenBalances, TokenInfo } from 'src/tokens/types'
import { inWholeTokens } from 'src/tokens/units'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { waitAtMost } from 'src/utils/waiting'
import { networkIdToNetwork } from 'src/web3/networks'

const TAG = 'tokens/balances'

export function withBalance(
  token: ListedToken | StoredTokenBalance,
  rawBalance = '0'
): StoredTokenBalance {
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

/** The new records of the listed tokens. Where a reply couldn't be read, what was known stays. */
export function listedTokenBalances(
  listedTokens: Record<string, ListedToken | null>,
  { byTokenId, networksWithGaps }: FoundBalances,
  known: StoredTokenBalances
): StoredTokenBalances {
  const records: StoredTokenBalances = {}
  for (const [tokenId, listed] of Object.entries(listedTokens)) {
    const before = Object.hasOwn(known, tokenId) ? known[tokenId] : undefined
    const token = listed ?? before
    // A token that the user added has a refresh of its own.
    if (!token || (!listed && before?.isManuallyImported)) continue
    const units = byTokenId[tokenId]?.balance
    const record = withBalance(token, units)
    const isInDoubt =
      (units === undefined && networksWithGaps.includes(token.networkId)) ||
      (!listed && before?.balance === null) // its decimals may be unknown
    records[tokenId] = isInDoubt ? { ...record, balance: before?.balance ?? null } : record
  }
  return records
}

/** Whether the wallet may hold a listed token of which nobody has ever been able to tell how much. */
export function hasUnknownBalance(
  listedTokens: Record<string, ListedToken | null>,
  { byTokenId, networksWithGaps }: FoundBalances,
  records: StoredTokenBalances
): boolean {
  return Object.keys(listedTokens).some((tokenId) => {
    if ((records[tokenId]?.balance ?? null) !== null) return false
    const units = byTokenId[tokenId]?.balance
    return units === undefined
      ? networksWithGaps.some((networkId) => tokenId.startsWith(`${networkId}:`))
      : Number(units) > 0
  })
}

async function readBalanceFromChain(
  { networkId, address }: Pick<TokenInfo, 'networkId' | 'address'>,
  owner: string
) {
  const read = async () => {
    const { erc20Balance } = await import('src/chain/erc20Balance')
    return erc20Balance(networkIdToNetwork[networkId], address!, owner)
  }
  // The limit covers the client's loading and all its tries, since every other balance waits for this one.
  const balance = await waitAtMost(FETCH_TIMEOUT_DURATION, read())
  if (balance === undefined) throw new Error('timed out')
  return balance.toString()
}

/**
 * The new records of the tokens that the user added. The service may know their balances; the others
 * come from the chain. A token whose balance can't be read is left out.
 */
export async function fetchImportedTokenBalances(
  owner: string,
  importedTokens: TokenInfo[],
  knownBalances: FoundBalances['byTokenId']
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
