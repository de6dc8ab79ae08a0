import { getDynamicConfigParams, getFeatureGate, getMultichainFeatures } from 'src/statsig'

/**
 * For what stays on screen. The React Compiler keeps the answer that an ordinary function gave at the
 * first drawing, but the service may say something else later. A hook is asked at every drawing.
 */
export const useFeatureGate = getFeatureGate
export const useDynamicConfigParams = getDynamicConfigParams
export const useMultichainFeatures = getMultichainFeatures
