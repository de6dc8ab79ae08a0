import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'
import { Colors } from 'src/styles/colors'

/** Lies over a value that is being fetched. */
export default function Shimmer({
  style,
  testID,
}: {
  style?: StyleProp<ViewStyle>
  testID?: string
}) {
  const { t } = useTranslation()
  return (
    <Animated.View
      role="progressbar"
      testID={testID}
      aria-label={t('loading')}
      style={[styles.bar, style, pulse]}
    />
  )
}

const pulse = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.3 } },
  animationDuration: '700ms',
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
} satisfies CSSAnimationProperties

const styles = StyleSheet.create({
  bar: { ...StyleSheet.absoluteFill, borderRadius: 100, backgroundColor: Colors.gray2 },
})
