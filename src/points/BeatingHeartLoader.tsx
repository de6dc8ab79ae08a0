import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import LogoHeart from 'src/images/LogoHeart'
import { useOnMount } from 'src/utils/useOnMount'

const ENDLESSLY = -1

export default function BeatingHeartLoader({ size }: { size: number }) {
  const scale = useSharedValue(1)
  useOnMount(() => {
    const beat = withSequence(
      withTiming(1.1, { duration: 600, easing: Easing.ease }),
      withTiming(1, { duration: 200, easing: Easing.ease })
    )
    scale.set(withRepeat(beat, ENDLESSLY))
  })
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }), [])
  return (
    <Animated.View aria-hidden style={scaled}>
      <LogoHeart size={size} />
    </Animated.View>
  )
}
