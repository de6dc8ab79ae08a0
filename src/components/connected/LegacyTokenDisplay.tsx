import TokenDisplay, { type TokenDisplayProps } from 'src/components/connected/TokenDisplay'
import { useTokenInfoByAddress, useTokenInfoWithAddressBySymbol } from 'src/tokens/hooks'
import { Currency } from 'src/web3/currencies'

interface Props
  extends Pick<
    TokenDisplayProps,
    | 'amount'
    | 'showLocalAmount'
    | 'showSymbol'
    | 'showExplicitPositiveSign'
    | 'hideSign'
    | 'isBalance'
    | 'localAmount'
    | 'style'
    | 'testID'
  > {
  currency?: Currency
  tokenAddress?: string | null
}

/** For callers that know a token by its old currency code or by its address. */
export default function LegacyTokenDisplay({ currency, tokenAddress, ...displayProps }: Props) {
  if (!currency === !tokenAddress) {
    throw new Error(
      'LegacyTokenDisplay must be passed either "currency" or "tokenAddress" and not both'
    )
  }
  const tokenByAddress = useTokenInfoByAddress(tokenAddress)
  const tokenBySymbol = useTokenInfoWithAddressBySymbol(
    currency === Currency.Celo ? 'CELO' : (currency ?? '')
  )
  const token = tokenAddress ? tokenByAddress : tokenBySymbol
  return <TokenDisplay {...displayProps} tokenId={token?.tokenId} />
}
