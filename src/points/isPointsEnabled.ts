import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import { Logger } from 'src/utils/Logger'

/** Every worker asks for itself: the gate may change while the app runs. */
export function isPointsEnabled(tag: string): boolean {
  const isEnabled = getFeatureGate(StatsigFeatureGates.SHOW_POINTS)
  if (!isEnabled) Logger.info(tag, 'Points feature is disabled, skipping saga execution')
  return isEnabled
}
