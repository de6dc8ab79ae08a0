import type { NetworkId } from 'src/web3/networks'

/** The texts name what a link to the explorer opens, and are keys of the string tables. */
const explorer = <Text extends string>(origin: string, linkText: Text, nftPath = '/token/') => ({
  baseTxUrl: `${origin}/tx/`,
  baseAddressUrl: `${origin}/address/`,
  baseNftUrl: `${origin}${nftPath}`,
  linkText,
  nftLinkText: linkText,
})

/** Celo's collectibles have an explorer of their own. */
const celoExplorer = (origin: string, nftNetwork: string) => ({
  ...explorer(origin, 'viewOnCeloScan'),
  baseNftUrl: `https://explorer.celo.org/${nftNetwork}/token/`,
  nftLinkText: 'nftInfoCarousel.viewOnCeloExplorer' as const,
})

/** The networks of both environments. */
export const blockExplorerUrls = {
  'celo-mainnet': celoExplorer('https://celoscan.io', 'mainnet'),
  'celo-alfajores': celoExplorer('https://alfajores.celoscan.io', 'alfajores'),
  'ethereum-mainnet': explorer('https://etherscan.io', 'viewOnEthereumBlockExplorer', '/nft/'),
  'ethereum-sepolia': explorer(
    'https://sepolia.etherscan.io',
    'viewOnEthereumBlockExplorer',
    '/nft/'
  ),
  'arbitrum-one': explorer('https://arbiscan.io', 'viewOnArbiscan'),
  'arbitrum-sepolia': explorer('https://sepolia.arbiscan.io', 'viewOnArbiscan'),
  'op-mainnet': explorer('https://optimistic.etherscan.io', 'viewOnOPMainnetExplorer'),
  'op-sepolia': explorer('https://sepolia-optimism.etherscan.io', 'viewOnOPSepoliaExplorer'),
  'polygon-pos-mainnet': explorer('https://polygonscan.com', 'viewOnPolygonPoSScan'),
  'polygon-pos-amoy': explorer('https://amoy.polygonscan.com', 'viewOnPolygonPoSScan'),
  'base-mainnet': explorer('https://basescan.org', 'viewOnBaseScan'),
  'base-sepolia': explorer('https://sepolia.basescan.org', 'viewOnBaseScan'),
} satisfies Record<`${NetworkId}`, object>
