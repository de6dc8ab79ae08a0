import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { useReducedMotion } from 'react-native-reanimated'
import { Colors } from 'src/styles/colors'

export const CONFETTI_MS = 6000

const COUNT = 80
const colors = [Colors.accent, Colors.goldBrand, Colors.error, Colors.infoDark, Colors.successDark]

/** Looks like chance and is the same at every drawing: 0 to 1. */
const chance = (index: number, aspect: number) => {
  const noise = Math.sin(index * 12.9898 + aspect * 78.233) * 43758.5453
  return noise - Math.floor(noise)
}

const pieces = Array.from({ length: COUNT }, (_, index) => ({
  index,
  color: colors[index % colors.length],
  left: chance(index, 1),
  size: 6 + 6 * chance(index, 2),
  delay: 2200 * chance(index, 3),
  duration: 2600 + 1200 * chance(index, 4),
  sway: 60 * (chance(index, 5) - 0.5),
  turns: 2 + 3 * chance(index, 6),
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
