import { useSyncExternalStore } from 'react'
import { experiments } from 'src/platform/experiments'
import {
  areNetworksKnown,
  getDynamicConfigParams,
  getFeatureGate,
  getMultichainFeatures,
} from 'src/statsig'

// For what stays on screen: when the service says something else, it is drawn anew. The React Compiler
// would keep what these functions gave at the first drawing, so it leaves the hooks as they are.

const useNewestAnswer = () => useSyncExternalStore(experiments.subscribe, experiments.version)

export const useFeatureGate: typeof getFeatureGate = (gate) => {
  'use no memo'
  useNewestAnswer()
  return getFeatureGate(gate)
}

export const useDynamicConfigParams: typeof getDynamicConfigParams = (config) => {
  'use no memo'
  useNewestAnswer()
  return getDynamicConfigParams(config)
}

export const useMultichainFeatures: typeof getMultichainFeatures = () => {
  'use no memo'
  useNewestAnswer()
  return getMultichainFeatures()
}

export const useNetworksAreKnown: typeof areNetworksKnown = () => {
  'use no memo'
  useNewestAnswer()
  return areNetworksKnown()
}
