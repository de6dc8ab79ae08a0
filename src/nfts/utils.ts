import type { Nft } from 'src/transactions/types'

type Contract = { contractAddress?: string; networkId?: string } | null | undefined

export const isSameNftContract = (a: Contract, b: Contract) =>
  !!a?.contractAddress &&
  !!a.networkId &&
  a.contractAddress === b?.contractAddress &&
  a.networkId === b.networkId

export const nftKey = ({ contractAddress, tokenId }: Nft) => `${contractAddress}-${tokenId}`
