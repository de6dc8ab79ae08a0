import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { useReducedMotion } from 'react-native-reanimated'
import Colors from 'src/styles/colors'

export const CONFETTI_MS = 6000

const COUNT = 80
const colors = [Colors.accent, Colors.goldBrand, Colors.error, Colors.infoDark, Colors.successDark]

/** Steps of the golden ratio spread evenly without looking regular. */
const spread = (index: number, seed: number) => (seed + index * 0.618034) % 1

const pieces = Array.from({ length: COUNT }, (_, index) => ({
  index,
  color: colors[index % colors.length],
  left: spread(index, 0),
  size: 6 + 6 * spread(index * 7, 0.3),
  delay: 2200 * spread(index * 3, 0.1),
  duration: 2600 + 1200 * spread(index * 5, 0.7),
  sway: 60 * (spread(index * 11, 0.5) - 0.5),
  turns: 2 + 3 * spread(index * 13, 0.2),
}))

/** Paper that rains once over the whole screen. People who asked for less motion see none. */
export default function Confetti() {
  const { height } = useWindowDimensions()
  const reducedMotion = useReducedMotion()
  if (reducedMotion) {
    return null
  }
  return (
    <View style={[StyleSheet.absoluteFill, styles.box]} testID="Confetti">
      {pieces.map(({ index, color, left, size, delay, duration, sway, turns }) => (
        <Animated.View
          key={index}
          style={[
            styles.piece,
            { left: `${left * 100}%`, width: size, height: size * 0.6, backgroundColor: color },
            {
              animationName: {
                from: { transform: turnedAt(0, -20, 0) },
                '50%': { transform: turnedAt(sway, height / 2, turns * 180) },
                to: { transform: turnedAt(0, height + 20, turns * 360) },
              },
              animationDuration: `${duration}ms`,
              animationDelay: `${delay}ms`,
              animationFillMode: 'both',
              animationTimingFunction: 'linear',
            },
          ]}
        />
      ))}
    </View>
  )
}

const turnedAt = (x: number, y: number, degrees: number) => [
  { translateX: x },
  { translateY: y },
  { rotateX: `${degrees}deg` },
  { rotateZ: `${degrees / 2}deg` },
]

const styles = StyleSheet.create({
  box: { overflow: 'hidden', pointerEvents: 'none' },
  piece: { position: 'absolute', top: 0, borderRadius: 1 },
})
