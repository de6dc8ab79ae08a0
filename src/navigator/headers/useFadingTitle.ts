import { type ReactNode, useState } from 'react'
import type { LayoutChangeEvent } from 'react-native'
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'
import { useScrollAwareHeader } from 'src/navigator/headers/useScrollAwareHeader'

type Navigation = Parameters<typeof useScrollAwareHeader>[0]['navigation']

/**
 * Fades a page's large title into the header.
 * @param fadeFrom the share of the large title that has scrolled away when the fading begins
 */
export function useFadingTitle(navigation: Navigation, title: ReactNode, fadeFrom: number) {
  const [height, setHeight] = useState(0)
  const scrollPosition = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollPosition.set(contentOffset.y)
  })
  useScrollAwareHeader({
    navigation,
    title,
    scrollPosition,
    startFadeInPosition: height * fadeFrom,
    animationDistance: height * (1 - fadeFrom),
  })
  const onTitleLayout = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)
  return { onScroll, onTitleLayout }
}
