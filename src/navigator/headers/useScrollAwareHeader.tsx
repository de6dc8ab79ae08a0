import type { NavigationProp, ParamListBase } from '@react-navigation/native'
import { type ReactNode, useLayoutEffect } from 'react'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'

interface Options {
  navigation: Pick<NavigationProp<ParamListBase>, 'setOptions'>
  title: ReactNode
  subtitle?: ReactNode
  /** How far the screen has scrolled, in points. The screen's scroll handler keeps it. */
  scrollPosition: SharedValue<number>
  /** Where the title in the page begins to leave the screen; 0 until it has been measured. */
  startFadeInPosition: number
  animationDistance: number
}

/** Fades a title into the header as the one in the page scrolls away. */
export function useScrollAwareHeader({
  navigation,
  title,
  subtitle,
  scrollPosition,
  startFadeInPosition,
  animationDistance,
}: Options) {
  const animatedStyle = useAnimatedStyle(() => {
    if (startFadeInPosition <= 0) return { opacity: 0 }
    const faded = (scrollPosition.value - startFadeInPosition) / animationDistance
    return { opacity: Math.min(Math.max(faded, 0), 1) }
  }, [startFadeInPosition, animationDistance])

  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => (
        // Screen readers have the title in the page.
        <Animated.View style={animatedStyle} aria-hidden>
          <HeaderTitleWithSubtitle title={title} subTitle={subtitle} />
        </Animated.View>
      ),
    })
  }, [navigation, title, subtitle, animatedStyle])
}
