import { startOnboardingTimeSelector } from 'src/account/selectors'
import { multichainBetaStatusSelector } from 'src/app/selectors'
import { isE2EEnv } from 'src/config'
import { experiments, type RemoteValues } from 'src/platform/experiments'
import { launchArguments } from 'src/platform/launchArguments'
import { DynamicConfigs, multichainFeatures } from 'src/statsig/constants'
import {
  type MultichainFeatures,
  type StatsigDynamicConfigs,
  type StatsigExperiments,
  StatsigFeatureGates,
  StatsigMultiNetworkDynamicConfig,
  type StatsigUser,
  type StatsigUserPatch,
} from 'src/statsig/types'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { isRecord } from 'src/utils/types'
import { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'Statsig'

/** Gates that are open while nobody can tell. */
const openByDefault: StatsigFeatureGates[] = [
  StatsigFeatureGates.ALLOW_HOOKS_PREVIEW,
  StatsigFeatureGates.SHOW_ONBOARDING_PHONE_VERIFICATION,
]

const allNetworkIds = new Set<string>(Object.values(NetworkId))

const told = new Set<string>()

/** Gates and configs are read at every drawing, and while the service is out all of them fail alike. */
function warnOnce(message: string, name: string, error?: unknown) {
  const reason = `${message} ${error}`
  if (told.has(reason)) return
  told.add(reason)
  Logger.warn(TAG, message, name, error)
}

/** The value, with the fallback's fields where its own are missing or of another kind. */
function completed(value: unknown, fallback: unknown): unknown {
  if (!isRecord(fallback)) return typeof value === typeof fallback ? value : fallback
  if (!isRecord(value)) return fallback
  const known = Object.entries(fallback).map(([key, own]) => [key, completed(value[key], own)])
  return { ...value, ...Object.fromEntries(known) }
}

/** Each default, or what the service holds in its place when that is of the same kind. */
function getParams<Values extends object>(remote: RemoteValues, defaultValues: Values): Values {
  const params = Object.entries(defaultValues).map(([key, value]) => [
    key,
    completed(remote.get(key, value), value),
  ])
  return Object.fromEntries(params) as Values
}

/** Whether a feature is on for this user. Answers at once, from what the service said last. */
export function getFeatureGate(gate: StatsigFeatureGates): boolean {
  try {
    return experiments.checkGate(gate)
  } catch (error) {
    warnOnce('Error getting feature gate', gate, error)
    return openByDefault.includes(gate)
  }
}

/** The values of a config; give it the config's entry of `DynamicConfigs`. */
export function getDynamicConfigParams<Values extends object>({
  configName,
  defaultValues,
}: {
  configName: StatsigDynamicConfigs | StatsigMultiNetworkDynamicConfig
  defaultValues: Values
}): Values {
  try {
    const config = experiments.getConfig(configName)
    if (!isE2EEnv && !config.isInitialized) {
      warnOnce('getDynamicConfigParams: SDK is uninitialized when getting experiment', configName)
    }
    return getParams(config, defaultValues)
  } catch (error) {
    warnOnce('Error getting params for dynamic config', configName, error)
    return defaultValues
  }
}

/** The parameters of an experiment; give it the experiment's entry of `ExperimentConfigs`. */
export function getExperimentParams<Values extends object>({
  experimentName,
  defaultValues,
}: {
  experimentName: StatsigExperiments
  defaultValues: Values
}): Values {
  try {
    const experiment = experiments.getExperiment(experimentName)
    if (!isE2EEnv && !experiment.isInitialized) {
      warnOnce('getExperimentParams: SDK is uninitialized when getting experiment', experimentName)
    }
    return getParams(experiment, defaultValues)
  } catch (error) {
    warnOnce('getExperimentParams: Error getting params for experiment', experimentName, error)
    return defaultValues
  }
}

/** The networks on which each feature is offered. */
export function getMultichainFeatures(): MultichainFeatures {
  const features = getDynamicConfigParams(
    DynamicConfigs[StatsigMultiNetworkDynamicConfig.MULTI_CHAIN_FEATURES]
  )
  const known = Object.entries(features).map(([feature, networkIds]: [string, NetworkId[]]) => [
    feature,
    networkIds.filter((id) => allNetworkIds.has(id)),
  ])
  return Object.fromEntries(known) as MultichainFeatures
}

/**
 * Whether the experiments service may replace what it said before. Money on a network that its answer
 * spoils would no longer show, so every list of networks has to be one, in whichever config it stands.
 */
export const areUsableConfigs = (configs: object[]): boolean =>
  configs.every((config) =>
    Object.entries(config).every(
      ([key, value]) => !Object.hasOwn(multichainFeatures, key) || Array.isArray(value)
    )
  )

/** False while only a guess says on which networks the wallet may have money. */
export function areNetworksKnown(): boolean {
  if (isE2EEnv) return true // no service is asked
  try {
    return experiments.getConfig(StatsigMultiNetworkDynamicConfig.MULTI_CHAIN_FEATURES).isAnswered
  } catch {
    return false
  }
}

/** What the experiments service is told of the user, read from the state at this moment. */
export function getDefaultStatsigUser(): StatsigUser {
  const state = currentState()
  return {
    userID: walletAddressSelector(state) ?? undefined,
    custom: {
      startOnboardingTime: startOnboardingTimeSelector(state),
      multichainBetaStatus: multichainBetaStatusSelector(state),
      loadTime: Date.now(),
    },
  }
}

/** Has gates and configs decided anew for the user as they are now, `patch` laid over it. */
export async function patchUpdateStatsigUser(patch?: StatsigUserPatch): Promise<void> {
  try {
    const user = getDefaultStatsigUser()
    await experiments.updateUser({
      ...user,
      ...withoutAbsent(patch),
      custom: { ...user.custom, ...withoutAbsent(patch?.custom) },
    })
  } catch (error) {
    Logger.error(TAG, 'Failed to update Statsig user', error)
  }
}

const withoutAbsent = <Values extends object>(values: Values = {} as Values) =>
  Object.fromEntries(
    Object.entries(values).filter(([, value]) => value !== undefined)
  ) as Partial<Values>

/** Tests open and close gates with the launch argument `statsigGateOverrides`: "a_gate=true,another=false". */
export function setupOverridesFromLaunchArgs(): void {
  try {
    Logger.debug(TAG, 'Cleaning up local overrides')
    experiments.removeGateOverrides()
    const { statsigGateOverrides } = launchArguments()
    if (statsigGateOverrides) {
      Logger.debug(TAG, 'Setting up gate overrides', statsigGateOverrides)
      for (const override of statsigGateOverrides.split(',')) {
        const [gate = '', value] = override.split('=')
        experiments.overrideGate(gate, value === 'true')
      }
    }
  } catch (error) {
    Logger.debug(TAG, 'Overrides setup failed', error)
  }
}
