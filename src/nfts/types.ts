import type { Nft } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

export type OwnedNft = Nft & { networkId: NetworkId }

/** The place that shows an NFT's picture. */
export enum NftOrigin {
  NftsInfoCarouselMain = 'nftsInfoCarouselMain',
  NftsInfoCarouselThumbnail = 'nftsInfoCarouselThumbnail',
  TransactionFeed = 'transactionFeed',
  Assets = 'assets',
  NftCelebration = 'nftCelebration',
}

export enum NftMediaType {
  Image = 'image',
  Video = 'video',
}
