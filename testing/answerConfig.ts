import { experiments } from 'src/platform/experiments'
import type { StatsigDynamicConfigs, StatsigMultiNetworkDynamicConfig } from 'src/statsig/types'

/** Gives one remote config these values. All others keep the app's defaults. */
export function answerConfig(
  config: StatsigDynamicConfigs | StatsigMultiNetworkDynamicConfig,
  values: Record<string, unknown> = {},
  isAnswered = true
): void {
  const get = <Value>(key: string, fallback: Value) => (values[key] as Value) ?? fallback
  jest.spyOn(experiments, 'getConfig').mockImplementation((name) => {
    if (name !== config) throw new Error(`The test answers only for ${config}`)
    return { isInitialized: true, isAnswered, get }
  })
}
