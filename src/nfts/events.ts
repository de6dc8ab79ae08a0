import type { NftEvents } from 'src/analytics/Events'
import type { NftMediaType, NftOrigin } from 'src/nfts/types'

export interface NftsEventProperties {
  [NftEvents.nft_error_screen_open]: undefined
  [NftEvents.nft_media_load]: {
    tokenId: string
    contractAddress: string
    url?: string
    origin: NftOrigin
    error?: string
    mediaType: `${NftMediaType}`
  }
}
