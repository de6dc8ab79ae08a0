import { StyleSheet, View } from 'react-native'
import Animated, { type CSSAnimationProperties, useReducedMotion } from 'react-native-reanimated'
import Svg, { Circle, Path } from 'react-native-svg'

interface Props {
  color: string
  /** The mark's strokes, on a grid of 32 by 32 units about the ring's centre. */
  mark: string
  testID: string
}

const SIZE = 64

/** An arc runs round its ring twice, then the ring closes about a mark, which stays. */
export default function SpinnerToMark({ color, mark, testID }: Props) {
  const reducedMotion = useReducedMotion()
  const svg = {
    width: SIZE,
    height: SIZE,
    viewBox: '0 0 32 32',
    fill: 'none',
    stroke: color,
    strokeWidth: 3,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  } as const
  return (
    <View style={styles.box} testID={testID}>
      {!reducedMotion && (
        <Animated.View style={[styles.layer, animations.arc]}>
          <Svg {...svg}>
            <Circle cx={16} cy={16} r={13} strokeOpacity={0.2} />
            <Circle cx={16} cy={16} r={13} strokeDasharray="24 58" />
          </Svg>
        </Animated.View>
      )}
      <Animated.View style={[styles.layer, !reducedMotion && animations.mark]}>
        <Svg {...svg}>
          <Circle cx={16} cy={16} r={13} />
          <Path d={mark} />
        </Svg>
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE },
  layer: { position: 'absolute', width: SIZE, height: SIZE },
})

const animations = {
  arc: {
    animationName: {
      '0%': { opacity: 1, transform: [{ rotate: '0deg' }] },
      '80%': { opacity: 1, transform: [{ rotate: '576deg' }] },
      '100%': { opacity: 0, transform: [{ rotate: '720deg' }] },
    },
    animationDuration: '1.5s',
    animationTimingFunction: 'linear',
    animationFillMode: 'both',
  },
  mark: {
    animationName: {
      from: { opacity: 0, transform: [{ scale: 0.8 }] },
      to: { opacity: 1, transform: [{ scale: 1 }] },
    },
    animationDelay: '1.2s',
    animationDuration: '0.3s',
    animationTimingFunction: 'ease-out',
    animationFillMode: 'both',
  },
} satisfies Record<string, CSSAnimationProperties>
