/*
 * Builds the settings that depend on the environment: chains, token ids, contract addresses and
 * service URLs. The environment is checked first, then `configOf` runs once, while the module
 * loads, and joins the tables above it with the build settings into `networkConfig`. The
 * WalletConnect tables at the end don't depend on the environment: they translate between network
 * ids and chain ids for the main and test networks alike.
 */
import { buildSetting } from 'src/buildSettings'
import { APP_REGISTRY_NAME, BIDALI_URL, DEFAULT_FORNO_URL, DEFAULT_TESTNET } from 'src/config'
import { Logger } from 'src/utils/Logger'
import { chains } from 'src/web3/chains'
import { CiCoCurrency, Currency } from 'src/web3/currencies'
import {
  INTERNAL_RPC_SUPPORTED_NETWORKS,
  Network,
  NetworkId,
  type NetworkOfProvider,
  networkIdToNetwork,
  Testnets,
} from 'src/web3/networks'
import type { Chain } from 'viem'

/**
 * Each network id stands in exactly one of the two rows, under the same chain that
 * `networkIdToNetwork` gives for it. `walletConnectChainId` relies on this to tell a main network
 * from a test one. The type demands an entry for every chain, so a new `Network` doesn't compile
 * until both rows have it.
 */
const networkToNetworkId: Record<Testnets, Record<Network, NetworkId>> = {
  alfajores: {
    [Network.Celo]: NetworkId['celo-alfajores'],
    [Network.Ethereum]: NetworkId['ethereum-sepolia'],
    [Network.Arbitrum]: NetworkId['arbitrum-sepolia'],
    [Network.Optimism]: NetworkId['op-sepolia'],
    [Network.PolygonPoS]: NetworkId['polygon-pos-amoy'],
    [Network.Base]: NetworkId['base-sepolia'],
  },
  mainnet: {
    [Network.Celo]: NetworkId['celo-mainnet'],
    [Network.Ethereum]: NetworkId['ethereum-mainnet'],
    [Network.Arbitrum]: NetworkId['arbitrum-one'],
    [Network.Optimism]: NetworkId['op-mainnet'],
    [Network.PolygonPoS]: NetworkId['polygon-pos-mainnet'],
    [Network.Base]: NetworkId['base-mainnet'],
  },
}

/** Contracts on Celo. */
const contracts = {
  alfajores: {
    CELO: '0xf194afdf50b03e69bd7d057c1aa9e10c9954e4c9',
    cUSD: '0x874069fa1eb16d44d622f2e0ca25eea172369bc1',
    cEUR: '0x10c892a6ec43a53e45d0b916b4b7d383b1b78c0f',
    cREAL: '0xe4d517785d091d3c54818832db6094bcc2744545',
    gasPriceMinimum: '0xd0bf87a5936ee17014a057143a494dc5c5d51e5e',
  },
  mainnet: {
    CELO: '0x471ece3750da237f93b8e339c536989b8978a438',
    cUSD: '0x765de816845861e75a25fca122bb6898b8b1282a',
    cEUR: '0xd8763cba276a3738e6de85b4b3bf5fded6d6ca73',
    cREAL: '0xe8537a3d056da446677b9e9d6c5db704eaab4787',
    gasPriceMinimum: '0xdfca3a8d7699d8bafe656823ad60c17cb8270ecc',
  },
} as const

/** Signed once by the wallet's key; the signature then proves the wallet to the app's API. */
const authMessage = (chainId: number) =>
  ({
    types: {
      EIP712Domain: [
        { name: 'name', type: 'string' },
        { name: 'version', type: 'string' },
        { name: 'chainId', type: 'uint256' },
      ],
      Message: [{ name: 'content', type: 'string' }],
    },
    domain: { name: APP_REGISTRY_NAME, version: '1', chainId },
    message: { content: `${APP_REGISTRY_NAME.toLowerCase()} auth message` },
    primaryType: 'Message',
  }) as const

/**
 * Reads its settings when called and keeps the results as plain values, so a later change of a
 * setting doesn't reach the object it returned.
 */
function configOf(environment: Testnets) {
  // The environment's name in capitals goes before the setting's: on the main network "API_URL" is
  // read from MAINNET_API_URL. A second argument reads another environment's setting instead, as
  // the swap quotes do. A setting that isn't there becomes empty text rather than an error.
  const host = (name: string, from: Testnets = environment) =>
    buildSetting(`${from.toUpperCase()}_${name}`) ?? ''
  // The paths appended below bring their own "/", so this setting is expected to end without one.
  const api = host('API_URL')
  const data = host('DATA_URL')
  const liquidity = host('LIQUIDITY_URL')

  const networkIds = networkToNetworkId[environment]
  // Typed by `Network`, so that callers can look up a chain with a variable and get a plain viem
  // `Chain`.
  const evmChain: Record<Network, Chain> = chains[environment]
  const celoNetworkId = networkIds[Network.Celo]
  const { CELO, cUSD, cEUR, cREAL, gasPriceMinimum } = contracts[environment]
  // A token id is the network id, a colon and then the contract's address, or "native" for the
  // chain's own coin: "celo-mainnet:native". CELO has a contract address as well, but its id
  // doesn't use it.
  const celoTokenId = `${celoNetworkId}:native`
  // The address goes in as `contracts` has it, in lower case. Other letter case there would make a
  // different id, since ids are plain text.
  const cusdTokenId = `${celoNetworkId}:${cUSD}`
  const ceurTokenId = `${celoNetworkId}:${cEUR}`

  // Two fields are easily confused: `networkId` is a number as text, `defaultNetworkId` a name
  // such as "celo-mainnet". `internalRpcUrl` has entries only for the networks in
  // `INTERNAL_RPC_SUPPORTED_NETWORKS`, at present Arbitrum, whose URL on the main network ends in
  // "/rpc/arbitrum-one"; for the others a lookup gives undefined.
  return {
    /** Celo's chain id as text, not a `NetworkId`. */
    networkId: `${evmChain[Network.Celo].id}`,
    networkToNetworkId: networkIds,
    defaultNetworkId: celoNetworkId,
    evmChain,

    celoTokenId,
    cusdTokenId,
    spendTokenIds: [cusdTokenId, ceurTokenId],
    currencyToTokenId: {
      [CiCoCurrency.CELO]: celoTokenId,
      [CiCoCurrency.cUSD]: cusdTokenId,
      [CiCoCurrency.cEUR]: ceurTokenId,
      [CiCoCurrency.cREAL]: `${celoNetworkId}:${cREAL}`,
      [CiCoCurrency.ETH]: `${networkIds[Network.Ethereum]}:native`,
      [Currency.Celo]: celoTokenId,
    },
    celoTokenAddress: CELO,
    celoGasPriceMinimumAddress: gasPriceMinimum,

    /** The provider's nodes. Celo's stands in its chain's definition. */
    alchemyRpcUrl: {
      [Network.Ethereum]: `${host('ETHEREUM_RPC_ORIGIN')}/v2/`,
      [Network.Arbitrum]: `${host('ARBITRUM_RPC_ORIGIN')}/v2/`,
      [Network.Optimism]: `${host('OPTIMISM_RPC_ORIGIN')}/v2/`,
      [Network.PolygonPoS]: `${host('POLYGON_POS_RPC_ORIGIN')}/v2/`,
      [Network.Base]: `${host('BASE_RPC_ORIGIN')}/v2/`,
    } satisfies Record<NetworkOfProvider, string>,
    /** The relay that pays the gas. */
    internalRpcUrl: Object.fromEntries(
      INTERNAL_RPC_SUPPORTED_NETWORKS.map((network) => [
        network,
        `${api}/rpc/${networkIds[network]}`,
      ])
    ) as Partial<Record<Network, string>>,

    cloudFunctionsUrl: api,
    hooksApiUrl: `${api}/hooks-api`,
    getWalletTransactionsUrl: `${api}/getWalletTransactions`,
    providerFetchUrl: `${api}/fetchProviders`,
    getFiatConnectProvidersUrl: `${api}/getFiatConnectProviders`,
    getFiatConnectQuotesUrl: `${api}/getQuotes`,
    simplexApiUrl: `${api}/processSimplexRequest`,
    fetchUserLocationDataUrl: `${api}/fetchUserLocationData`,
    setRegistrationPropertiesUrl: `${api}/setRegistrationProperties`,
    fetchExchangesUrl: `${api}/getExchanges`,
    /** Quotes come from the main network's service, on the test networks too. */
    getSwapQuoteUrl: `${host('API_URL', Testnets.mainnet)}/getSwapQuote`,
    walletJumpstartUrl: `${api}/walletJumpstart`,
    verifyPhoneNumberUrl: `${api}/verifyPhoneNumber`,
    verifySmsCodeUrl: `${api}/verifySmsCode`,
    lookupPhoneNumberUrl: `${api}/lookupPhoneNumber`,
    lookupAddressUrl: `${api}/lookupAddress`,
    checkAddressVerifiedUrl: `${api}/checkAddressVerified`,
    revokePhoneNumberUrl: `${api}/revokePhoneNumber`,
    saveContactsUrl: `${api}/saveContacts`,
    resolveId: `${api}/resolveId`,
    getNftsByOwnerAddressUrl: `${api}/getNfts`,
    cabIssueSmsCodeUrl: `${api}/issueSmsCode`,
    cabIssueAppKeyshareUrl: `${api}/issueZentavoKeyshare`,
    cabStoreEncryptedMnemonicUrl: `${api}/storeEncryptedMnemonic`,
    cabGetEncryptedMnemonicUrl: `${api}/getEncryptedMnemonic`,
    cabDeleteEncryptedMnemonicUrl: `${api}/deleteEncryptedMnemonic`,
    cabLoginUrl: `${api}/cloudBackupLogin`,
    cabClockUrl: `${api}/clock`,
    getPointsHistoryUrl: `${api}/getPointsHistory`,
    trackPointsEventUrl: `${api}/trackPointsEvent`,
    getPointsBalanceUrl: `${api}/getPointsBalance`,
    getPointsConfigUrl: `${api}/getPointsConfig`,

    blockchainApiUrl: data,
    getTokensInfoUrl: `${data}/tokensInfo`,
    inHouseLiquidityURL: liquidity,

    walletConnectEndpoint: buildSetting('WALLETCONNECT_RELAY_URL') ?? '',
    personaEnvironment:
      environment === Testnets.mainnet ? ('production' as const) : ('sandbox' as const),
    bidaliUrl: BIDALI_URL,
    crossChainExplorerUrl: 'https://axelarscan.io/gmp/',
    /** Sent as "origin" with requests for NFT pictures; ends in "/". */
    nftsAppUrl: buildSetting('NFTS_APP_URL') ?? '',
    web3AuthVerifier: 'zentavo-cab-auth0',
    sentryTracingUrls: [DEFAULT_FORNO_URL, data, api, liquidity],
    authHeaderIssuer: APP_REGISTRY_NAME,
    setRegistrationPropertiesAuth: authMessage(evmChain[Network.Celo].id),
  }
}

// Must come before `configOf`, which would otherwise find no row for the environment and fail with
// an error that doesn't name the setting.
if (DEFAULT_TESTNET !== Testnets.alfajores && DEFAULT_TESTNET !== Testnets.mainnet) {
  throw new RangeError(`DEFAULT_TESTNET is neither "mainnet" nor "alfajores"`)
}
Logger.info('Connecting to testnet: ', DEFAULT_TESTNET)

/** Everything that differs between the test and the main networks, for the environment of this build. */
export const networkConfig = configOf(DEFAULT_TESTNET)

// What follows covers the networks of both environments.

const everyNetworkId = Object.values(NetworkId)

/**
 * Gives the chain id in the form WalletConnect uses, "eip155:" and the number. For
 * "ethereum-sepolia" the chain is Ethereum, whose main network has another id, so the number comes
 * from the test chains: "eip155:11155111".
 */
function walletConnectChainId(networkId: NetworkId) {
  const network = networkIdToNetwork[networkId]
  // Whatever isn't in the main row counts as a test network, which holds only while there are two
  // environments.
  const environment =
    networkToNetworkId.mainnet[network] === networkId ? Testnets.mainnet : Testnets.alfajores
  return `eip155:${chains[environment][network].id}`
}

export const networkIdToWalletConnectChainId = Object.fromEntries(
  everyNetworkId.map((networkId) => [networkId, walletConnectChainId(networkId)])
) as Record<NetworkId, string>

/**
 * The reverse of the table above, which must therefore be built first. A chain id that isn't
 * listed gives undefined. One that is found may still belong to the environment that this build
 * doesn't serve.
 */
export const walletConnectChainIdToNetworkId: Partial<Record<string, NetworkId>> =
  Object.fromEntries(
    everyNetworkId.map((networkId) => [networkIdToWalletConnectChainId[networkId], networkId])
  )

/**
 * Main and test network end at the same chain here: "eip155:1" and "eip155:11155111" both give
 * Ethereum.
 */
export const walletConnectChainIdToNetwork: Partial<Record<string, Network>> = Object.fromEntries(
  everyNetworkId.map((networkId) => [
    networkIdToWalletConnectChainId[networkId],
    networkIdToNetwork[networkId],
  ])
)
