import { useTokenInfo } from 'src/tokens/hooks'

/** For screens that make no sense without their token. */
export function useKnownToken(tokenId: string) {
  const token = useTokenInfo(tokenId)
  if (!token) throw new Error(`Token info not found for token ID ${tokenId}`)
  return token
}
