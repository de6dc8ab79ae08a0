/*
 * Holds the values the app goes by until the experiments service answers, and wherever its answer
 * falls short. Callers hand one entry to getDynamicConfigParams or getExperimentParams, which ask
 * the service by the entry's name and go through defaultValues field by field. The defaults thus
 * set the shape as well: a top-level field that is missing here is dropped from the answer, and a
 * number sent for the text maxSlippagePercentage gives way to '0.3'. Addresses and the default
 * network are settled once, at load.
 */
import { buildSetting } from 'src/buildSettings'
import {
  type MultichainFeatures,
  StatsigDynamicConfigs,
  StatsigExperiments,
  StatsigMultiNetworkDynamicConfig,
} from 'src/statsig/types'
import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'

/**
 * Ends without a slash, because the links below add their own, as in /terms and /faq. A setting
 * that ends in one would give two in a row.
 */
const webSite = buildSetting('WEB_SITE_URL') ?? 'https://zentavo.example'
const forum = buildSetting('FORUM_URL') ?? 'https://forum.celo.org'

/** The networks on which a feature is offered until the service names others. */
const onDefaultNetwork: NetworkId[] = [networkConfig.defaultNetworkId]

/**
 * Serves twice: as the defaults of MULTI_CHAIN_FEATURES, and as the names that areUsableConfigs
 * looks for in whatever config it is given. A feature added here is thereby also required to be an
 * array before a new answer is accepted. Nine entries share one array, so changing it in place
 * would change them together. The empty list offers its feature on no network until the service
 * names some.
 */
export const multichainFeatures: MultichainFeatures = {
  showCico: onDefaultNetwork,
  showBalances: onDefaultNetwork,
  showSend: onDefaultNetwork,
  showSwap: onDefaultNetwork,
  showTransfers: onDefaultNetwork,
  showWalletConnect: onDefaultNetwork,
  showNfts: onDefaultNetwork,
  showPositions: onDefaultNetwork,
  showShortcuts: onDefaultNetwork,
  showApprovalTxsInHomefeed: [],
}

/** What every dynamic config holds until the service says otherwise. Read with `getDynamicConfigParams`. */
export const DynamicConfigs = {
  [StatsigDynamicConfigs.USERNAME_BLOCK_LIST]: {
    configName: StatsigDynamicConfigs.USERNAME_BLOCK_LIST,
    defaultValues: {
      blockedAdjectives: [] as string[],
      blockedNouns: [] as string[],
    },
  },
  [StatsigDynamicConfigs.WALLET_NETWORK_TIMEOUT_SECONDS]: {
    configName: StatsigDynamicConfigs.WALLET_NETWORK_TIMEOUT_SECONDS,
    defaultValues: {
      /** Requests to the keyless-backup server. */
      default: 15,
      /** Requests about buying and selling. */
      cico: 30,
    },
  },
  [StatsigMultiNetworkDynamicConfig.MULTI_CHAIN_FEATURES]: {
    configName: StatsigMultiNetworkDynamicConfig.MULTI_CHAIN_FEATURES,
    defaultValues: multichainFeatures,
  },
  [StatsigDynamicConfigs.DAPP_WEBVIEW_CONFIG]: {
    configName: StatsigDynamicConfigs.DAPP_WEBVIEW_CONFIG,
    defaultValues: {
      /** Pages of these origins may play media without a tap. */
      disabledMediaPlaybackRequiresUserActionOrigins: [] as string[],
    },
  },
  [StatsigDynamicConfigs.SWAP_CONFIG]: {
    configName: StatsigDynamicConfigs.SWAP_CONFIG,
    defaultValues: {
      maxSlippagePercentage: '0.3',
      enableAppFee: false,
      popularTokenIds: [] as string[],
    },
  },
  [StatsigDynamicConfigs.CICO_TOKEN_INFO]: {
    configName: StatsigDynamicConfigs.CICO_TOKEN_INFO,
    defaultValues: {
      /** By token id. */
      tokenInfo: {} as Record<string, { cicoOrder: number }>,
    },
  },
  [StatsigDynamicConfigs.WALLET_JUMPSTART_CONFIG]: {
    configName: StatsigDynamicConfigs.WALLET_JUMPSTART_CONFIG,
    defaultValues: {
      jumpstartContracts: {} as Partial<
        Record<
          NetworkId,
          {
            /**
             * The default of jumpstartContracts is an empty record, so completed() has no fields
             * to compare and passes on what the service put inside. These types are not checked at
             * run time, and a network may have no entry at all.
             */
            contractAddress?: string
            depositERC20GasEstimate: string
            retiredContractAddresses?: string[]
          }
        >
      >,
      maxAllowedSendAmountUsd: 100,
    },
  },
  [StatsigDynamicConfigs.NFT_CELEBRATION_CONFIG]: {
    configName: StatsigDynamicConfigs.NFT_CELEBRATION_CONFIG,
    defaultValues: {
      celebratedNft: {} as { networkId?: NetworkId; contractAddress?: string },
      deepLink: '',
      rewardExpirationDate: new Date(0).toISOString(),
      rewardReminderDate: new Date(0).toISOString(),
    },
  },
  [StatsigDynamicConfigs.EARN_STABLECOIN_CONFIG]: {
    configName: StatsigDynamicConfigs.EARN_STABLECOIN_CONFIG,
    defaultValues: {
      providerName: 'Aave',
      providerLogoUrl: '',
      providerTermsAndConditionsUrl: '',
      depositGasPadding: 0,
      approveGasPadding: 0,
      withdrawGasPadding: 0,
      rewardsGasPadding: 0,
      moreAavePoolsUrl: '',
    },
  },
  [StatsigDynamicConfigs.APP_CONFIG]: {
    configName: StatsigDynamicConfigs.APP_CONFIG,
    defaultValues: {
      /** An older app shows the upgrade screen and nothing else. */
      minRequiredVersion: '0.0.0',
      links: {
        // Links to pay, invite and claim begin with this, so it must open the app.
        web: `${buildSetting('UNIVERSAL_LINK_ORIGIN') ?? webSite}/`,
        tos: `${webSite}/terms`,
        privacy: `${webSite}/privacy`,
        faq: `${webSite}/faq`,
        funding: `${webSite}/fund-wallet`,
        forum: `${forum}/c/zentavo/8`,
        swapLearnMore: `${webSite}/support/swap-learn-more`,
        transactionFeesLearnMore: `${webSite}/support/transaction-fees-learn-more`,
        inviteRewardsNftsLearnMore: `${webSite}/support/invite-rewards-nfts-learn-more`,
        inviteRewardsStableTokenLearnMore: `${webSite}/support/invite-rewards-stabletoken-learn-more`,
        earnStablecoinsLearnMore: `${webSite}/stablecoin-earn`,
      },
    },
  },
  [StatsigDynamicConfigs.EARN_CONFIG]: {
    configName: StatsigDynamicConfigs.EARN_CONFIG,
    defaultValues: {
      supportedPools: [] as string[],
      supportedAppIds: [] as string[],
    },
  },
}

/**
 * Shaped like DynamicConfigs, but read with getExperimentParams. Of variant just the kind is
 * checked, so a fourth word from the service reaches the caller as it is, and the code that reads
 * it has to cope with a name it does not know.
 */
export const ExperimentConfigs = {
  [StatsigExperiments.ONBOARDING_TERMS_AND_CONDITIONS]: {
    experimentName: StatsigExperiments.ONBOARDING_TERMS_AND_CONDITIONS,
    defaultValues: {
      /** "control", "checkbox" or "colloquial_terms" */
      variant: 'control',
    },
  },
}
