import type { Address } from 'viem'
import type { NetworkId } from '../tokens'

export interface Collection {
  networkId: NetworkId
  /** Lower case. */
  contractAddress: Address
  name: string
  description: string
  skies: string[]
  /** A file of this folder. */
  video?: string
}

/** The first of these in a wallet is celebrated and brings a reward. */
export const sunrise: Collection = {
  networkId: 'celo-alfajores',
  contractAddress: '0xa4700000000000000000000000000000000000a4',
  name: 'Sunrise',
  description: 'A morning over the hills, for an early friend.',
  skies: ['Gold', 'Coral', 'Skyblue', 'Plum'],
}

/** One a network at most. */
export const collections: Collection[] = [
  sunrise,
  {
    networkId: 'ethereum-sepolia',
    contractAddress: '0xa4700000000000000000000000000000000000a6',
    name: 'Moonrise',
    description: 'A night over the same hills.',
    skies: ['Navy', 'Indigo', 'Black'],
  },
  {
    networkId: 'base-sepolia',
    contractAddress: '0xa4700000000000000000000000000000000000a7',
    name: 'Daybreak',
    description: 'A whole day in four seconds.',
    skies: ['Gold'],
    video: 'daybreak.mp4',
  },
]

const skyOf = ({ skies }: Collection, id: bigint) => skies[Number(id) % skies.length]!

export const pictureOf = (collection: Collection, id: bigint) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="0 0 60 60"><rect width="60" height="60" fill="${skyOf(collection, id)}"/><circle cx="30" cy="32" r="11" fill="#fff"/><path d="M0 42Q15 30 30 40T60 36V60H0Z" fill="#137211"/></svg>`

/** With an id behind it, the address of that NFT's metadata. */
export const baseUriOf = ({ networkId }: Collection, origin: string) =>
  `${origin}/nfts/${networkId}/`

/** An NFT as the wallet's list and the feeds have it. */
export function describeNft(collection: Collection, id: bigint, origin: string) {
  const tokenUri = `${baseUriOf(collection, origin)}${id}`
  const image = `${tokenUri}/picture`
  const video = collection.video && `${tokenUri}/video`
  return {
    tokenId: String(id),
    contractAddress: collection.contractAddress,
    tokenUri,
    metadata: {
      name: `${collection.name} #${id}`,
      description: collection.description,
      image,
      animation_url: video,
      attributes: [{ trait_type: 'Sky', value: skyOf(collection, id) }],
    },
    media: (video ? [image, video] : [image]).map((url) => ({ raw: url, gateway: url })),
  }
}
