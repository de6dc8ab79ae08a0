import { useSyncExternalStore } from 'react'
import { experiments } from 'src/platform/experiments'
import {
  areNetworksKnown,
  getDynamicConfigParams,
  getExperimentParams,
  getFeatureGate,
  getMultichainFeatures,
} from 'src/statsig'

// These hooks have a component drawn anew when the service says something else. They opt out of the React
// Compiler, which would keep the answer of the first drawing.

// The welcome screen is also drawn when the app is built.
const useNewestAnswer = () =>
  useSyncExternalStore(experiments.subscribe, experiments.version, experiments.version)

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

export const useExperimentParams: typeof getExperimentParams = (experiment) => {
  'use no memo'
  useNewestAnswer()
  return getExperimentParams(experiment)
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
