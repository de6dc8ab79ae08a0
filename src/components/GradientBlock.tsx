/*
 * Draws a gradient from left to right, one point high unless style says otherwise.
 */
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient'

/** A thin bar in the brand's colours. */
export default function GradientBlock({
  style,
  ...gradientProps
}: Omit<LinearGradientProps, 'colors'> & Partial<Pick<LinearGradientProps, 'colors'>>) {
  // Passed props replace the defaults. Whoever passes more than two colours must pass as many
  // locations.
  return (
    <LinearGradient
      colors={['#26D98A', '#FFD52C']}
      locations={[0, 0.8915]}
      start={{ x: 0, y: 0.5 }}
      end={{ x: 1, y: 0.5 }}
      {...gradientProps}
      style={[{ height: 1 }, style]}
    />
  )
}
